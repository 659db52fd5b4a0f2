namespace Vantor.Game;

/// <summary>One place on the shelf of an <see cref="ItemTableController"/>.</summary>
public class TableItem : SceneComponent, IClickable, ITableItem
{
    /// <summary>A picture of <see cref="targetSize"/> pixels gets this scale.</summary>
    public const float targetScale = 0.4f, targetSize = 128;

    public static event Action<TableItem> OnClick;

    [Stored] SpritePainter sprite;
    [Stored] bool isClickable;
    [Stored] bool autoScale = true;

    HitBox collider;

    public ItemTableController Owner { get; set; }

    /// <summary>The product or the job that it shows, or null.</summary>
    public EntityProduction Drop { get; set; }

    public bool IsClickable
    {
        get => isClickable;
        set
        {
            isClickable = value;
            collider = SceneObject.Get<HitBox>();
            if (value && collider == null)
                collider = SceneObject.Add<HitBox>();
            else if (!value && collider != null)
                DestroyNow(collider);
            FitToSprite();
        }
    }

    public bool AutoScale
    {
        get => autoScale;
        set
        {
            autoScale = value;
            FitToSprite();
        }
    }

    /// <summary>Shows a picture, or hides the place when it is null.</summary>
    public void Set(Sprite picture, bool resetDrop)
    {
        if (resetDrop)
            Drop = null;
        if (picture != null && picture != sprite.Sprite)
        {
            sprite.Sprite = picture;
            FitToSprite();
        }
        SceneObject.SetActive(picture != null);
    }

    public void Reset() => Set(null, true);

    public void OnTap() => OnClick?.Invoke(this);

    public bool TryClaim()
    {
        if (Drop is not EntityDrop product || !Owner.Data.Entity.Player.IsCurrent)
            return false;
        Drop = null;
        if (Owner.Data.ClaimDrop(product, Owner.SplitDrop, DisplayType.Normal, false, true, ProcessMethod.Reject))
            return true;
        Drop = product;
        return false;
    }

    protected override void WhenEnabled() => GameCamera.ClickTransfer += PassLongPress;

    protected override void WhenDisabled() => GameCamera.ClickTransfer -= PassLongPress;

    /// <summary>A long press on a product moves the building.</summary>
    void PassLongPress(ref Transform target, bool isLongPress)
    {
        if (isLongPress && target == Transform && Owner != null)
            target = Owner.Transform;
    }

    void FitToSprite()
    {
        if (!autoScale || sprite.Sprite == null)
            return;
        var scale = targetSize / Math.Max(sprite.Sprite.Rect.Width, sprite.Sprite.Rect.Height) * targetScale;
        Transform.LocalScale = new(scale);
        if (!isClickable || collider == null)
            return;
        var side = 0.5f / scale;
        collider.Size = new(side, side, 2 * side);
        collider.Center = new(0, 0, -side);
    }
}
