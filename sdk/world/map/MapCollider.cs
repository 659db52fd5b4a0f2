namespace Vantor.SDK;

/// <summary>Gives an object a footprint on the map, and taps. Several others may forbid the taps, by priority.</summary>
public partial class MapCollider : SceneComponent, IMapObject, IPositionDefine, ISizeDefine
{
    /// <summary>Enabled, and all that have been created.</summary>
    public static readonly List<MapCollider> Active = [], Existing = [];

    /// <summary>Width, height and depth, not mirrored.</summary>
    [Stored] Vector3 size = Vector3.One;
    [Stored] bool isFlipped;

    /// <summary>What is mirrored, and squashed by a tap; without it nothing is.</summary>
    [Stored] Transform scaleRoot;

    /// <summary>Moves about: it is on no cell and has a shape that takes the taps.</summary>
    [Stored] bool isDynamic;

    /// <summary>A flat picture.</summary>
    [Stored] bool is2D = true;

    /// <summary>Takes taps, unless somebody forbids it.</summary>
    [Stored] bool isClickable = true;

    /// <summary>A tap squashes it.</summary>
    [Stored] bool isAnimated = true;

    bool isInitialized;

    public static event Action<MapCollider> OnEnabled, OnDisabled;
    public event Action OnClick, OnClickCharged;

    /// <summary>As it stands.</summary>
    public Vector3 Size
    {
        get => GetSize(true);
        set
        {
            if (!Maths.Same(value, Size))
                size = value.FlipXZ(isFlipped);
        }
    }

    public Vector3 Position => Transform.Position;
    public Transform ScaleRoot => scaleRoot;
    public bool Is2D { get => is2D; set => is2D = value; }
    public bool IsAnimated { get => isAnimated; set => isAnimated = value; }
    public virtual bool UnclickableByNode => false;
    public virtual bool IsFlipable => true;

    public virtual bool IsFlipped
    {
        get => isFlipped;
        set
        {
            if (isFlipped == value)
                return;
            isFlipped = value;
            if (scaleRoot == null)
                return;
            var scale = Vector3.Abs(scaleRoot.LocalScale);
            scaleRoot.LocalScale = value ? scale with { X = -scale.X } : scale;
        }
    }

    public virtual bool IsDynamic
    {
        get => isDynamic;
        set
        {
            if (isDynamic == value)
                return;
            isDynamic = value;
            OnDynamicChanged();
            if (isInitialized && isClickable && IsActiveAndEnabled)
                SetClickable(true);
        }
    }

    public virtual Vector3 GetSize(bool applyFlip) => size.FlipXZ(applyFlip && isFlipped);

    public virtual void OnTap() => OnClick?.Invoke();

    public virtual void OnTapCharged() => OnClickCharged?.Invoke();

    protected override void WhenCreated()
    {
        if (!isClickable)
            IsClickable = false;
        Existing.Add(this);
    }

    protected override void WhenEnabled()
    {
        if (isInitialized)
            Enter();
        Active.Add(this);
        OnEnabled?.Invoke(this);
    }

    protected override void WhenStarted() => StartCoroutine(WaitForMap());

    protected override void WhenDisabled()
    {
        SetClickable(false);
        Active.Remove(this);
        OnDisabled?.Invoke(this);
    }

    protected override void WhenDestroyed() => Existing.Remove(this);

    IEnumerator WaitForMap()
    {
        if (Map.Instance == null)
        {
            isDynamic = true;
            OnDynamicChanged();
            yield break;
        }
        while (!Map.IsInitialized)
            yield return null;
        isInitialized = true;
        Enter();
    }

    void Enter()
    {
        if (!IsClickableUpdate() && isClickable)
            SetClickable(true);
    }

    void OnDynamicChanged()
    {
        SceneObject.Layer = isDynamic ? LayersManager.clickableLayer : 0;
        var shape = SceneObject.Get<HitShape>();
        if (!isDynamic)
            DestroyNow(shape);
        else if (shape == null)
        {
            var box = SceneObject.Add<HitBox>();
            (box.Size, box.Center) = (Size, new(0, size.Y / 2, 0));
        }
    }
}
