namespace Vantor.SDK;

/// <summary>
/// Puts an entity's view on the map. It takes taps and long presses and passes them to the entity's <see cref="ComponentMapObjectData"/>.
/// </summary>
public partial class MapObject : SceneComponent, IMapObjectDraggable, IMapObjectSafety, ISizeDefine, ITapRank
{
    /// <summary>How far colliders and bounding boxes reach below the ground.</summary>
    public const float ColliderSinkHeight = 0.2f;

    /// <summary>All enabled map objects.</summary>
    public static readonly List<MapObject> objectList = [];

    [Description("what is squashed and mirrored; left out, the first Billboard or the whole object")]
    public Transform ScalingRoot;

    [Description("the scaling root is a flat picture, which can be mirrored")]
    public bool Is2DRoot;

    [Stored, Description("how much it fades while the player carries it, from 0 for not at all to 1")]
    float dragFade = 1;

    List<HitBox> colliders;
    HitBox collider;
    float rise;
    Vector3 baseScale = Vector3.One;
    bool _isClickable = true, isFlipped, isInitialized;

    /// <summary>Raised whenever an object has set up its colliders and is on the map.</summary>
    public static event Action<MapObject> OnInit;

    /// <summary>Raised when an object was disabled and has left the map.</summary>
    public static event Action<MapObject> OnRemove;

    public event Action<MapObject, bool> OnIsClickableChanged, OnFlipChanged;

    public ComponentMapObjectData data { get; set; }
    public EntityView View { get; private set; }

    /// <summary>The flipped size, with width and depth rounded up to whole cells.</summary>
    public Vector3 MapSize { get; set; }

    public bool Draggable { get; set; } = true;
    public bool UseSafety => data != null && data.UseSafety;
    public bool Storeable => data != null && data.Storeable;
    public bool IsDynamic => data != null && data.IsDynamic;
    public bool UnclickableByNode => data != null && data.UnclickableByNode;
    public bool IsFlipable => Is2DRoot;
    public bool GotCustomRoot => ScalingRoot != null;
    public Vector3 Size => GetSize(true);

    public TapRank TapRank => data == null ? TapRank.Idle : data.Entity is ITapRank entity ? entity.TapRank
        : SceneObject.GetBelow<BubbleIcon>() != null || data.Entity.GetData<ComponentJobQueueData>() is { } jobs && jobs.GotDrop() ? TapRank.Waits
        : IsDynamic || data.WindowHandler == null ? TapRank.Idle : TapRank.Usual;
    public Bounds BoundingBox => BoundingBoxCeiled;
    public Bounds BoundingBoxCeiled => BoundingBoxCeiledFor(Transform.Position);

    /// <summary>The collider that a dynamic object makes for itself; null for others.</summary>
    public HitBox Collider
    {
        get
        {
            if (collider == null)
                SetCollider();
            return collider;
        }
    }

    public bool IsClickable
    {
        get => _isClickable;
        set
        {
            if (_isClickable == value)
                return;
            _isClickable = value;
            if (colliders != null)
                EnableColliders(colliders);
            else if (isInitialized)
                SetCollider();
            OnIsClickableChanged?.Invoke(this, value);
        }
    }

    public bool IsFlipped
    {
        get => isFlipped;
        set => SetFlipped(value, true, true);
    }

    /// <summary>The scale of the scaling root at rest, not mirrored.</summary>
    internal Vector3 BaseScale => baseScale;

    static bool IsMapReady => Map.Instance != null && Map.IsInitialized;

    public static Bounds BoundingBoxCeiledFor(Vector3 position, Vector3 size) => Map.GetBoundingBox(position, size, false);

    public Bounds BoundingBoxCeiledFor(Vector3 position) => BoundingBoxCeiledFor(position, Size);

    public Vector3 GetSize(bool applyFlip) => data == null ? Vector3.Zero : data.GetSize(applyFlip);

    public List<INodeChecker> GetNodeCheckers() => data == null ? null : data.NodeCheckers.Count > 0 ? data.NodeCheckers : data.Settings.GetNodeCheckers();

    /// <summary>The data calls this when the view appears.</summary>
    public void Init()
    {
        Release();
        data.Entity.OnThisEntityDestroy += OnBeforeDestroy;
        if (isInitialized)
        {
            ResetScale();
            ApplyToMap();
        }
        else
        {
            View = data.Entity.ViewObject;
            isInitialized = true;
            MapSize = Size.CeilXZ();
            animationKoef = MathF.Min(1, 3 / (MapSize.X / 2 + MapSize.Z / 2));
            InitColliders();
            WarnOfTakenCell();
        }
        PlayAppearance();
    }

    /// <summary>Stops following its entity's destruction. Call it before the view goes back to a pool.</summary>
    public void Release()
    {
        if (data != null && data.Entity != null)
            data.Entity.OnThisEntityDestroy -= OnBeforeDestroy;
    }

    public void InitColliders()
    {
        if (_isClickable)
            SetCollider();
        else
            EnableColliders(SceneObject.GetAll<HitBox>());
    }

    public void RequestColliders()
    {
        if (colliders == null)
            SetCollider();
    }

    public void SetCollider()
    {
        if (IsDynamic && !Maths.Same(Size, Vector3.Zero))
        {
            if (collider == null)
                collider = SceneObject.Add<HitBox>();
            collider.IsTrigger = true;
            ShapeCollider();
        }
        colliders = SceneObject.GetAll<HitBox>();
        EnableColliders(colliders);
        ApplyToMap();
        OnInit?.Invoke(this);
    }

    /// <summary>Sets how high above the ground its picture stands, so that a tap on the picture finds it.</summary>
    internal void SetRise(float height)
    {
        rise = height;
        if (collider != null)
            ShapeCollider();
    }

    public void ResetCollider()
    {
        if (collider == null)
            return;
        ShapeCollider();
        ApplyToMap();
    }

    /// <summary>Enters the object on the cells where it stands now.</summary>
    public void ApplyToMap()
    {
        if (IsMapReady)
            Map.Instance.ObjectPut(this);
    }

    public void RemoveFromMap()
    {
        if (Map.Instance != null)
            Map.Instance.ObjectRemove(this);
    }

    /// <summary>A flat picture is mirrored. Of any other object only the footprint turns.</summary>
    public void SetFlipped(bool isFlipped, bool applyToMap, bool snapToGrid)
    {
        if (this.isFlipped == isFlipped)
            return;
        this.isFlipped = isFlipped;
        if (data != null)
        {
            data.IsFlipped = isFlipped;
            MapSize = Size.CeilXZ();
        }
        if (Is2DRoot)
            ScalingRoot.LocalScale = isFlipped ? baseScale.SetX(-baseScale.X) : baseScale;
        if (snapToGrid && IsMapReady)
            Map.SnapToNavGrid(this);
        if (!applyToMap)
            return;
        // The drag goes on and tests the turned footprint. Another object that is flipped meanwhile must not take the drag over.
        if (ReferenceEquals(Map.DraggedObject, this))
            Map.Instance.StartDrag(this);
        else if (isInitialized)
            ApplyToMap();
        OnFlipChanged?.Invoke(this, isFlipped);
    }

    public void OnTap()
    {
        if (data != null)
            data.OnObjectSelect();
    }

    public void OnTapCharged() => Map.Instance.StartDrag(this);

    /// <summary>Lets the player place the object, as after buying it.</summary>
    public void StartDrag(Action onDragConfirm, Action onDragCancel) => Map.Instance.StartDrag(this, onDragConfirm, onDragCancel);

    public void OnBeforeDestroy(bool isClearing)
    {
        // A drag without its object would leave the map waiting for an answer.
        if (ReferenceEquals(Map.DraggedObject, this))
            Map.Instance.DragCancel(true);
        if (isClearing)
            return;
        foreach (var box in colliders ?? [])
            Destroy(box);
        Destroy(this);
    }

    protected override void WhenCreated()
    {
        SceneObject.Layer = LayersManager.clickableLayer;
        if (ScalingRoot == null)
        {
            var billboard = SceneObject.GetBelow<Billboard>();
            Is2DRoot = billboard != null && billboard.Enabled;
            ScalingRoot = Is2DRoot ? billboard.Transform : Transform;
            if (!Is2DRoot)
                return;
        }
        baseScale = ScalingRoot.LocalScale.Abs();
    }

    protected override void WhenEnabled()
    {
        objectList.Add(this);
        if (isInitialized)
            ApplyToMap();
    }

    protected override void WhenDisabled()
    {
        if (ReferenceEquals(Map.DraggedObject, this))
            Map.Instance.DragCancel(true);
        EndDragEffectNow();
        ResetScale();
        objectList.Remove(this);
        RemoveFromMap();
        OnRemove?.Invoke(this);
    }

    protected override void WhenDestroyed() => Release();

    // Views belong to the player, so they may be older than the map of the scene.
    [AtStart(StartPhase.BeforeFirstScene, 1)]
    static void WatchMaps() => Map.OnGridInitialized += static (_, _, _) =>
    {
        foreach (var mapObject in objectList.ToArray())
            if (mapObject.isInitialized)
                mapObject.ApplyToMap();
    };

    void EnableColliders(List<HitBox> boxes)
    {
        foreach (var box in boxes)
            box.Enabled = _isClickable;
    }

    void ShapeCollider()
    {
        var size = Size;
        if (Is2DRoot && ScalingRoot == Transform)
        {
            // The picture is as wide as the diagonal of the footprint.
            collider.Center = new(0, size.Y / 2 + rise, 0);
            collider.Size = size * (size.xz().Length() / size.X);
            return;
        }
        var box = BoundingBoxCeiledFor(Vector3.Zero, size);
        collider.Center = box.Center + rise * Vector3.UnitY;
        collider.Size = box.Size;
    }

    /// <summary>A loaded entity whose place is taken stays there: the player can move it away.</summary>
    void WarnOfTakenCell()
    {
        var entity = data.Entity;
        if (!IsMapReady || IsDynamic || entity.JSONData == null || entity.Parent != null)
            return;
        // A view that replaces another finds that one on its cells until the frame ends. So does an entity that is loaded again.
        foreach (var node in Map.Instance.GetNodesInArea(BoundingBox))
            if (!node.IsFree(this) && !(node.GetObject() is MapObject other && (other.data.Entity == entity || other.data.Entity.IsDestroyed)))
            {
                EngineLog.Warning($"The saved entity {entity} stands on a cell that is taken.", entity);
                return;
            }
    }
}
