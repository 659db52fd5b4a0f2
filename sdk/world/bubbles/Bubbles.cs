namespace Vantor.SDK;

/// <summary>
/// Holds what all bubbles share: their templates, the layout of the fan, and a scale that follows the zoom. Its static methods find an
/// object's <see cref="BubbleNode"/> and show or hide groups on it. A "target" is an object's transform or its node.
/// </summary>
public class Bubbles : SceneComponent
{
    public delegate void ModifyBubbleScaleDelegate(ref float scale);

    public const string BubbleNodeName = "bubble node";

    const float AnimationDelay = 0.1f;

    /// <summary>The height of a bubble in its group.</summary>
    const float Height = 0.8f;

    static readonly Dictionary<(int Index, int Count), (Vector2 Position, float Angle)> cachedBubblePositions = [];
    static Dictionary<Type, Bubble> prefabsDictionary;
    static Bubbles current;

    [Description("a bubble's slot in the fan, from its index i and the count C")]
    public Expression bubblePos = new("i - ( C - 1 ) * 0.5");

    [Description("from i, C and the slot pos")]
    public Expression bubbleX = new("sin(pos * PI/9) * 2"), bubbleY = new("(cos(pos * PI/9) - 1) * 2"), bubbleRotation = new("pos * 20");

    public float BubbleScale = 1;

    [Description("where the node stands above an object that has no size")]
    public Vector3 defaultBubbleNodePosition = new(0, 2.65f, 0);

    [Description("where the node stands above the top of an object that has a size")]
    public Vector3 defaultBubbleNodeOffset = new(0, 0.2f, 0);

    [Description("how far groups are pulled towards the camera")]
    public float bubbleNodeZOffset;

    [Description("the template for each type of bubble")] public BubbleDict bubblesByEnum = new();

    [Description("templates that are found by their exact class")]
    public List<Bubble> prefabs = [];

    [Description("the part of the main interface with which all bubbles hide"), UIPart]
    public string guiGroup = "Bubbles";

    Vector3 dynamicOffset;

    /// <summary>Handlers may change the scale of all groups.</summary>
    public static event ModifyBubbleScaleDelegate ModifyBubbleScale;

    public static Bubbles instance => current != null ? current : current = SceneObject.First<Bubbles>();

    /// <summary>Whether a manager is running. Unlike <see cref="instance"/>, it never searches the scene.</summary>
    internal static bool Exists => current != null;

    public static float GetBubblesScale()
    {
        var zoom = GameCamera.Instance != null ? Math.Max(GameCamera.Instance.zoom, 0) : 0;
        var scale = (instance != null ? current.BubbleScale : 1) * (zoom * 1.4f + 0.8f);
        ModifyBubbleScale?.Invoke(ref scale);
        return scale;
    }

    public static Vector3 GetDynamicOffset() => instance != null ? current.dynamicOffset : Vector3.Zero;

    /// <summary>The local position and the tilt in degrees of a bubble in a fan.</summary>
    public static (Vector2 Position, float Angle) CalculateBubblePosition(int index, int count)
    {
        if (cachedBubblePositions.TryGetValue((index, count), out var place) || instance == null)
            return place;
        Expression.Arg i = new("i", index), c = new("C", count);
        ReadOnlySpan<Expression.Arg> arguments = [i, c, new("pos", current.bubblePos.Evaluate(i, c))];
        var position = new Vector2((float)current.bubbleX.Evaluate(arguments), (float)current.bubbleY.Evaluate(arguments));
        return cachedBubblePositions[(index, count)] = (position, (float)current.bubbleRotation.Evaluate(arguments));
    }

    /// <summary>The node of an object, created above it when it has none. Returns null without an object or a manager.</summary>
    public static BubbleNode GetBubbleNode(Transform root) =>
        root != null && instance != null ? GetBubbleNode(root, OffsetFor(root.SceneObject.Get<ISizeDefine>())) : null;

    public static BubbleNode GetBubbleNode(IObjectGetter getter)
    {
        var root = EngineObject.IsAlive(getter) ? getter.GetGameObject() : null;
        return root != null && instance != null ? GetBubbleNode(root.Transform, OffsetFor(getter as ISizeDefine)) : null;
    }

    /// <param name="offset">From the object to a new node, in the world's axes.</param>
    public static BubbleNode GetBubbleNode(Transform root, Vector3 offset)
    {
        if (root == null || instance == null)
            return null;
        var place = FindNodeObject(root);
        if (place == null)
        {
            place = new SceneObject(BubbleNodeName).Transform;
            place.SetParent(root, false);
            if (root.WorldScale.LengthSquared() > 0.001f)
                place.Position = root.Position + offset;
            else
                place.LocalPosition = Vector3.Transform(offset, Quaternion.Inverse(place.Rotation));
        }
        var node = place.SceneObject.Get<BubbleNode>();
        if (node != null)
            return node;
        place.SceneObject.Add<Billboard>();
        return place.SceneObject.Add<BubbleNode>();
    }

    public static BubbleNode GetBubbleNodeMono(SceneComponent target) =>
        target == null ? null : target is BubbleNode node ? node : GetBubbleNode(target.Transform);

    public static Sprite GetSprite(Icons icon) => IconManager.Get(icon);

    public static Bubble GetPrefab(BubbleType type) => instance != null ? current.bubblesByEnum.Get(type) : null;

    /// <summary>Returns null when the type's template is of another class.</summary>
    public static T GetPrefab<T>(BubbleType type) where T : Bubble => GetPrefab(type) as T;

    /// <summary>The template whose class is exactly T, or null.</summary>
    public static T GetPrefab<T>() where T : Bubble
    {
        if (prefabsDictionary == null && instance != null)
            prefabsDictionary = IndexByClass(current.prefabs);
        return prefabsDictionary?.GetOrDefault(typeof(T)) as T;
    }

    /// <summary>Creates a bubble that is in no group yet.</summary>
    public static Bubble BPrefab(BubbleType type) => BPrefab(GetPrefab(type));

    /// <inheritdoc cref="BPrefab(BubbleType)"/>
    public static T BPrefab<T>(BubbleType type) where T : Bubble => BPrefab(GetPrefab<T>(type));

    /// <inheritdoc cref="BPrefab(BubbleType)"/>
    public static T BPrefab<T>(T template) where T : Bubble => template != null ? BPrefab<T>(template.SceneObject) : null;

    /// <summary>Copies any object as a bubble, and adds the bubble component when the copy has none.</summary>
    public static T BPrefab<T>(SceneObject template) where T : Bubble
    {
        if (template == null)
            return null;
        var copy = template.Clone(null);
        var bubble = copy.Get<T>();
        return bubble != null ? bubble : copy.Add<T>();
    }

    /// <inheritdoc cref="BPrefab{T}(SceneObject)"/>
    public static Bubble BPrefab(SceneObject template) => BPrefab<Bubble>(template);

    /// <summary>Shows the bubbles in a new group of priority 0, which replaces a group of the same name.</summary>
    public static BubbleGroup ShowCustom(SceneComponent target, string name, params IReadOnlyList<Bubble> bubbles)
    {
        var node = bubbles != null ? GetBubbleNodeMono(target) : null;
        if (node == null)
            return null;
        var group = node.GroupAdd(name);
        foreach (var bubble in bubbles)
            group.AddExisting(bubble);
        return group;
    }

    public static BubbleGroup ShowCustom(SceneComponent target, params IReadOnlyList<Bubble> bubbles) => ShowCustom(target, (string)null, bubbles);

    /// <param name="spacing">Has no effect on the layout.</param>
    public static BubbleGroup ShowCustom(SceneComponent target, string name, float spacing, params IReadOnlyList<Bubble> bubbles) =>
        ShowCustom(target, name, bubbles);

    /// <param name="spacing">Has no effect on the layout.</param>
    public static BubbleGroup ShowCustom(SceneComponent target, float spacing, params IReadOnlyList<Bubble> bubbles) => ShowCustom(target, bubbles);

    /// <summary>Removes the group that the object shows now.</summary>
    public static void Hide(Transform root)
    {
        if (FindNode(root) is { } node)
            node.GroupRemove();
    }

    public static void Hide(BubbleGroup group, float time = 0)
    {
        if (group != null)
            group.RemoveGroup(time, AnimationDelay);
    }

    public static void Hide(SceneComponent target, string name, float time = 0) => Hide(Get(target, name), time);

    /// <param name="useDelay">Has no effect.</param>
    public static void HideAll(SceneComponent target, bool useDelay = false)
    {
        if (FindNode(target) is { } node)
            node.GroupRemoveAll(0, AnimationDelay);
    }

    public static BubbleGroup Get(SceneComponent target, string name) => FindNode(target) is { } node ? node.GroupFind(name) : null;

    /// <summary>
    /// The point above the sign on a part of an object, or above the bubbles that the object shows or belongs to; null when there are none that must
    /// stay in sight.
    /// </summary>
    public static Vector3? TopOf(Transform target)
    {
        if (target.SceneObject.GetBelow<BubbleSize>() is { } sign)
            return sign.Transform.ToWorld(new(0, Height, 0));
        var own = target.SceneObject.GetAbove<BubbleGroup>();
        var group = own == null && FindNode(target) is { } node ? node.GroupGetActive() : own;
        if (group == null || group.GetBubble<Bubble>(IsSeen) == null)
            return null;
        // A bubble may be one of several in a row.
        return group.Transform.ToWorld(new(own == null ? 0 : group.Transform.ToLocal(target.Position).X, Height, 0));

        // A bubble may wait unseen for its time.
        static bool IsSeen(Bubble bubble) => !bubble.MayBeCovered && bubble.Transform.WorldScale.Y > 0.1f
            && (bubble.SceneObject.GetBelow<SpritePainter>() != null || bubble.SceneObject.GetBelow<UiPainter>() != null);
    }

    /// <summary>The bubbles of that class, the last added of each group first.</summary>
    public static List<T> GetBubbles<T>(SceneComponent target, bool onlyVisible = true) where T : Bubble
    {
        var found = new List<T>();
        if (GetBubbleNodeMono(target) is { } node)
            foreach (var group in node)
                if (!onlyVisible || group == node.GroupGetActive())
                    found.AddRange(group.GetBubbles<T>());
        return found;
    }

    /// <summary>Stops the routines that other code runs on the target's node.</summary>
    public static void StopNodeRoutines(SceneComponent target)
    {
        if (FindNode(target) is { } node)
            node.StopAllCoroutines();
    }

    protected override void WhenCreated()
    {
        current = this;
        ExCamera.OnUpdatedCamera += CameraUpdated;
        GUIManager.OnUIVisibilityChanged += VisibilityChanged;
    }

    protected override void WhenStarted() => UpdateDynamicOffset();

    protected override void WhenDestroyed()
    {
        ExCamera.OnUpdatedCamera -= CameraUpdated;
        GUIManager.OnUIVisibilityChanged -= VisibilityChanged;
    }

    static Vector3 OffsetFor(ISizeDefine sized) =>
        sized != null ? new Vector3(0, sized.Size.Y, 0) + current.defaultBubbleNodeOffset : current.defaultBubbleNodePosition;

    static Transform FindNodeObject(Transform root) => root.ObjectName == BubbleNodeName ? root : root.Find(BubbleNodeName);

    /// <summary>Creates no node, so it is safe while the object is being destroyed.</summary>
    static BubbleNode FindNode(SceneComponent target)
    {
        if (target == null)
            return null;
        if (target is BubbleNode node)
            return node;
        var place = FindNodeObject(target.Transform);
        return place != null ? place.SceneObject.Get<BubbleNode>() : null;
    }

    static Dictionary<Type, Bubble> IndexByClass(List<Bubble> templates)
    {
        var index = new Dictionary<Type, Bubble>();
        foreach (var template in templates)
            if (template == null)
                EngineLog.Warning("There is a null prefab in Bubbles");
            else if (!index.TryAdd(template.GetType(), template))
                EngineLog.Error($"There is a duplicate prefab of type {template.GetType().Name}. All cached prefabs must have unique types.");
        return index;
    }

    void CameraUpdated(Camera camera) => UpdateDynamicOffset();

    void UpdateDynamicOffset() =>
        dynamicOffset = GameCamera.Camera != null ? -bubbleNodeZOffset * GameCamera.Camera.Transform.Forward : Vector3.Zero;

    void VisibilityChanged(string part, bool isVisible)
    {
        if (part == guiGroup)
            BubbleNode.SetGlobalHidden(!isVisible);
    }

    public class BubbleDict : CustomEnumDictionary<BubbleType, int, Bubble>;
}
