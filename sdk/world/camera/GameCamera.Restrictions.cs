namespace Vantor.SDK;

/// <summary>
/// Restrictions on the player's input. Any object may block or permit something, and its latest call applies until it is undone
/// or the object is destroyed. A permission overrides the blocks of all other objects.
/// </summary>
public partial class GameCamera
{
    [Flags]
    public enum Restrictions
    {
        None = 0,

        /// <summary>Only permitted objects take clicks.</summary>
        Clicks = 1,

        /// <summary>The player cannot zoom.</summary>
        Zoom = 2,

        /// <summary>The player cannot scroll.</summary>
        Move = 4,

        /// <summary>Only permitted parts of the interface take the pointer.</summary>
        UI = 8,

        /// <summary>No code can show, follow or zoom to anything.</summary>
        Show = 16,
        Map = Clicks | Zoom | Move,
        Everything = Map | UI,
        EverythingAndShow = Everything | Show,
    }

    /// <summary>A handler may replace the clicked target, or set it to null to reject the click.</summary>
    public delegate void ClickTransferDelegate(ref Transform target, bool isLongPress);

    static readonly Dictionary<object, Restrictions> MapRestrictions = new(ReferenceEqualityComparer.Instance);
    static readonly Dictionary<object, Permissions> MapPermissions = new(ReferenceEqualityComparer.Instance);

    static Restrictions _currentRestrictions;

    /// <summary>The objects that stay usable during any block.</summary>
    public static readonly HashSet<SceneObject> AllowedTotal = [];

    public static event Action OnUpdateRestrictions;
    public static event ClickTransferDelegate ClickTransfer;

    /// <summary>Raised when a press on the interface meets only things that the restrictions forbid.</summary>
    public static event Action OnUIRefused;

    /// <summary>Filters what the interface has under the pointer.</summary>
    public static event GraphicRaycasterRestricted.OnRaycastDelegate ClickUITransfer
    {
        add => GraphicRaycasterRestricted.OnRaycast += value;
        remove => GraphicRaycasterRestricted.OnRaycast -= value;
    }

    public static Restrictions GetRestrictions() => _currentRestrictions;
    public static Restrictions GetRestrictions(object owner) => MapRestrictions.GetOrDefault(owner);
    public static bool GotRestictions(object owner) => MapRestrictions.ContainsKey(owner);
    public static bool GotPermissions(object owner) => MapPermissions.ContainsKey(owner);

    /// <summary>Replaces what the owner blocks.</summary>
    public static void Block(object owner, Restrictions restrictions)
    {
        if (restrictions == Restrictions.None)
        {
            Unblock(owner);
            return;
        }
        MapRestrictions[owner] = restrictions;
        UpdateRestrictions();
    }

    /// <summary>Blocks with the camera itself as the owner.</summary>
    /// <param name="isForced">Removes the blocks of all other owners.</param>
    public static void Block(Restrictions restrictions, bool isForced = false)
    {
        var hadOwn = GotRestictions(Instance);
        if (isForced)
            MapRestrictions.Clear();
        if (restrictions != Restrictions.None)
            Block(Instance, restrictions);
        else if (hadOwn)
        {
            MapRestrictions.Remove(Instance);
            UpdateRestrictions();
        }
    }

    public static void Unblock(object owner)
    {
        if (MapRestrictions.Remove(owner))
            UpdateRestrictions();
    }

    /// <summary>Removes the camera's own blocks, or with `_isForced` the blocks of all owners.</summary>
    public static void Unblock(bool _isForced = false)
    {
        if (!_isForced)
        {
            Unblock(Instance);
            return;
        }
        MapRestrictions.Clear();
        UpdateRestrictions();
    }

    /// <summary>
    /// Replaces the owner's permissions: the restrictions that it lifts, and the objects that stay usable under other owners' restrictions.
    /// </summary>
    public static void Allow(object owner, Restrictions permissions, IEnumerable<SceneObject> allowedStatic, IEnumerable<IObjectGetter> allowedDynamic)
    {
        if (owner == null)
            return;
        var isNothing = permissions == Restrictions.None && allowedStatic == null && allowedDynamic == null;
        if (!RemovePermissions(owner) && isNothing)
            return;
        if (!isNothing)
            MapPermissions.Add(owner, new(permissions, allowedStatic, allowedDynamic));
        UpdateRestrictions();
    }

    public static void Allow(object owner, Restrictions permissions, IEnumerable<IObjectGetter> allowedDynamic) =>
        Allow(owner, permissions, null, allowedDynamic);

    public static void Allow(object owner, Restrictions permissions, IEnumerable<SceneObject> allowedStatic) =>
        Allow(owner, permissions, allowedStatic, null);

    public static void Allow(object owner, Restrictions permissions) => Allow(owner, permissions, null, null);

    public static void Disallow(object owner)
    {
        if (owner != null && RemovePermissions(owner))
            UpdateRestrictions();
    }

    /// <summary>Call this when an owner's allowed objects have changed.</summary>
    public static void UpdateRestrictions(object owner)
    {
        if (GotPermissions(owner))
            UpdateRestrictions();
    }

    public static void UpdateRestrictions()
    {
        var isAnyDead = false;
        _currentRestrictions = Restrictions.None;
        foreach (var (owner, restrictions) in MapRestrictions)
            if (EngineObject.IsAlive(owner))
                _currentRestrictions |= restrictions;
            else
                isAnyDead = true;
        AllowedTotal.Clear();
        foreach (var (owner, permissions) in MapPermissions)
            if (EngineObject.IsAlive(owner))
            {
                _currentRestrictions &= ~permissions.Perm;
                foreach (var allowed in permissions.Allowed)
                    if (allowed != null)
                        AllowedTotal.Add(allowed);
            }
            else
                isAnyDead = true;
        if (isAnyDead)
            RemoveDeadOwners();
        GraphicRaycasterRestricted.OnRaycast -= BlockUI;
        if ((_currentRestrictions & Restrictions.UI) != 0)
            GraphicRaycasterRestricted.OnRaycast += BlockUI;
        OnUpdateRestrictions?.Invoke();
    }

    /// <summary>Removes all blocks and permissions.</summary>
    public static void ClearRestrictions()
    {
        foreach (var permissions in MapPermissions.Values)
            permissions.Dispose();
        MapRestrictions.Clear();
        MapPermissions.Clear();
        AllowedTotal.Clear();
        _currentRestrictions = Restrictions.None;
        GraphicRaycasterRestricted.OnRaycast -= BlockUI;
    }

    /// <summary>
    /// Whether an object of the world may take a click. The parts of an allowed object, such as its bubbles, are allowed too. The click may
    /// go to another object, which is then in `trans`.
    /// </summary>
    public static bool CheckClickAllowed(ref Transform trans, bool isLongPress)
    {
        if (trans == null || (!AreClicksAllowed && CheckUIClickBlocked(trans.SceneObject, true)))
            return false;
        trans = GetReceiver(trans, isLongPress);
        return trans != null;
    }

    /// <summary>Returns what takes a click on an object: itself, what <see cref="ClickTransfer"/> names, or null.</summary>
    public static Transform GetReceiver(Transform clicked, bool isLongPress)
    {
        foreach (var transfer in Delegate.EnumerateInvocationList(ClickTransfer))
            if (clicked != null)
                transfer(ref clicked, isLongPress);
        return clicked;
    }

    /// <summary>Whether an interface object is blocked, because it is not among the allowed ones.</summary>
    /// <param name="checkChildObjects">Also allows the descendants of an allowed object.</param>
    public static bool CheckUIClickBlocked(SceneObject obj, bool checkChildObjects)
    {
        for (var at = obj == null ? null : obj.Transform; at != null; at = checkChildObjects ? at.Parent : null)
            if (AllowedTotal.Contains(at.SceneObject))
                return false;
        return true;
    }

    void IPointerDown.OnPointerDown(PointerEvent e) => OnUIRefused?.Invoke();

    /// <summary>Leaves only the hits that the player may use.</summary>
    public static void BlockUI(List<PointerHit> results, PointerEvent pointerData) =>
        results.RemoveAll(static hit => CheckUIClickBlocked(hit.SceneObject, true));

    static bool RemovePermissions(object owner)
    {
        if (!MapPermissions.Remove(owner, out var permissions))
            return false;
        permissions.Dispose();
        return true;
    }

    static void RemoveDeadOwners()
    {
        EngineLog.Warning("Permission owner got destroyed!");
        foreach (var owner in new List<object>(MapPermissions.Keys))
            if (!EngineObject.IsAlive(owner))
                RemovePermissions(owner);
        foreach (var owner in new List<object>(MapRestrictions.Keys))
            if (!EngineObject.IsAlive(owner))
                MapRestrictions.Remove(owner);
    }

    /// <summary>Removes destroyed owners, so that their restrictions do not block input permanently.</summary>
    static void DropDeadOwners()
    {
        var isAnyDead = false;
        foreach (var (owner, _) in MapRestrictions)
            isAnyDead |= !EngineObject.IsAlive(owner);
        foreach (var (owner, _) in MapPermissions)
            isAnyDead |= !EngineObject.IsAlive(owner);
        if (isAnyDead)
            UpdateRestrictions();
    }

    /// <summary>What one owner permits.</summary>
    public sealed class Permissions : IDisposable
    {
        readonly IEnumerable<SceneObject> _allowedStatic;
        readonly IEnumerable<IObjectGetter> _allowedDynamic;
        List<IObjectGetter> _subscribeTargets;

        public Permissions(Restrictions perm, IEnumerable<SceneObject> allowedStatic, IEnumerable<IObjectGetter> allowedDynamic)
        {
            (Perm, _allowedStatic, _allowedDynamic) = (perm, allowedStatic, allowedDynamic);
            Subscribe();
        }

        public Restrictions Perm { get; }

        /// <summary>The objects as they are now.</summary>
        public IEnumerable<SceneObject> Allowed
        {
            get
            {
                foreach (var allowed in _allowedStatic ?? [])
                    yield return allowed;
                Subscribe();
                foreach (var getter in _subscribeTargets ?? [])
                    if (getter != null && getter.GetGameObject() is var current && current != null)
                        yield return current;
            }
        }

        /// <summary>Subscribes to the getters whose object may change.</summary>
        public void Subscribe()
        {
            if (_allowedDynamic == null)
                return;
            Unsubscribe();
            _subscribeTargets = new(_allowedDynamic);
            foreach (var getter in _subscribeTargets)
                if (getter != null)
                    getter.OnGameObjectChanged += CallUpdate;
        }

        public void Unsubscribe()
        {
            foreach (var getter in _subscribeTargets ?? [])
                if (getter != null)
                    getter.OnGameObjectChanged -= CallUpdate;
            _subscribeTargets = null;
        }

        public void CallUpdate()
        {
            Unsubscribe();
            UpdateRestrictions();
        }

        public void Dispose() => Unsubscribe();
    }
}
