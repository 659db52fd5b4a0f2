namespace Vantor.SDK;

// Which pointer belongs to whom, and which of them are displayed.
public partial class FloatingGUI
{
    static readonly Dictionary<object, FloatingElement> Spawns = new(ReferenceEqualityComparer.Instance);
    static readonly Dictionary<object, bool> Visibility = new(ReferenceEqualityComparer.Instance);
    static readonly Dictionary<Transform, Anchor> Shown = [];

    /// <summary>The pointer that has the focus, or null.</summary>
    static FloatingElement active;

    /// <summary>The owner's pointer, or null.</summary>
    public static FloatingElement Get(object owner) =>
        (owner ?? instance) is { } key && Spawns.TryGetValue(key, out var pointer) && pointer != null ? pointer : null;

    public static bool DoesExists(object owner) => Get(owner) != null;

    /// <summary>The first target of the owner's pointer, or null.</summary>
    public static Transform GetTarget(object owner) => Get(owner) is { } pointer ? pointer.Target : null;

    /// <summary>Registers a pointer as the owner's and gives it the focus.</summary>
    public static void Show(object owner, Transform anchor, FloatingElement element)
    {
        Spawns[owner ?? instance] = element;
        element.IsVisible = IsVisible(owner);
        element.AnchorKey = anchor;
        if (anchor != null)
            Shown.GetOrNew(anchor).Add(element);
        SetActive(element);
    }

    public static void Hide(object owner)
    {
        if ((owner ??= instance) != null && Spawns.TryGetValue(owner, out var pointer))
            Hide(owner, pointer.AnchorKey, pointer);
    }

    public static void Hide(object owner, Transform anchor, FloatingElement element)
    {
        Spawns.Remove(owner ?? instance);
        if (!ReferenceEquals(anchor, null) && Shown.TryGetValue(anchor, out var pointers))
        {
            pointers.Remove(element);
            if (pointers.Count == 0)
                Shown.Remove(anchor);
        }
        // The focus goes first, because a handler of OnHidden may show the same pooled object again.
        if (ReferenceEquals(active, element))
            SetActive();
        if (element != null)
            element.Hide();
    }

    /// <summary>Gives the focus to a pointer. A hand keeps it against all other kinds.</summary>
    public static void SetActive(FloatingElement element)
    {
        if (active == element)
            return;
        if (active != null && active is TutorialHand && element is not TutorialHand)
        {
            element.IsActive = false;
            RefreshAnchors();
            return;
        }
        foreach (var pointer in Spawns.Values)
            pointer.IsActive = false;
        element.IsActive = true;
        active = element;
        RefreshAnchors();
    }

    /// <summary>Gives the focus to the owner's pointer.</summary>
    public static void SetActive(object owner)
    {
        if (Get(owner) is { } pointer)
            SetActive(pointer);
    }

    /// <summary>Clears the focus: every target shows its first visible pointer.</summary>
    public static void SetActive()
    {
        active = null;
        foreach (var pointer in Spawns.Values)
            pointer.IsActive = true;
        RefreshAnchors();
    }

    /// <summary>Hides or shows the owner's pointer, and those that it will show later.</summary>
    public static void SetVisible(object owner, bool visible)
    {
        if ((owner ??= instance) == null)
            return;
        if (visible)
            Visibility.Remove(owner);
        else
            Visibility[owner] = false;
        if (Get(owner) is { } pointer)
            pointer.IsVisible = visible;
        RefreshAnchors();
    }

    public static void ClearVisible(object owner)
    {
        if ((owner ??= instance) != null)
            Visibility.Remove(owner);
    }

    public static bool IsVisible(object owner) => (owner ?? instance) is not { } key || Visibility.GetValueOrDefault(key, true);

    /// <summary>Hides the pointers whose owner, or whose every target, was destroyed.</summary>
    public static void CheckUnused()
    {
        while (FindUnused() is { } owner)
            Hide(owner);
    }

    static object FindUnused()
    {
        foreach (var (owner, pointer) in Spawns)
            if (!IsAlive(owner) || pointer == null || !pointer.DropDestroyedTargets())
                return owner;
        return null;
    }

    static void RefreshAnchors()
    {
        foreach (var anchor in Shown.Values)
            anchor.Refresh();
    }

    // The pointers are placed after the camera has moved and the layout is done, so they are never a frame behind.
    static FloatingGUI() => GameLoop.Add(FramePhase.Layout, 5, PlacePointers);

    static void PlacePointers()
    {
        if (Spawns.Count == 0)
            return;
        CheckUnused();
        foreach (var pointer in Spawns.Values)
            if (pointer.IsActiveAndEnabled)
                pointer.Place();
    }

    /// <summary>The pointers on one target, in the order in which they came.</summary>
    public sealed class Anchor : IEnumerable<FloatingElement>
    {
        public readonly List<FloatingElement> Items = [];

        public int Count => Items.Count;

        public void Add(FloatingElement element)
        {
            Items.Add(element);
            Refresh();
        }

        public void Remove(FloatingElement element)
        {
            Items.Remove(element);
            Refresh();
        }

        /// <summary>Displays the first pointer that is active and visible, and no other.</summary>
        public void Refresh()
        {
            var first = Items.Find(static pointer => pointer != null && pointer.IsActive && pointer.IsVisible);
            foreach (var pointer in Items)
                if (pointer != null)
                    pointer.SceneObject.SetActive(pointer == first);
        }

        public IEnumerator<FloatingElement> GetEnumerator() => Items.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
