namespace Vantor.SDK;

/// <summary>Shows a picture, on a world sprite or on an interface image. Its frame leans with the fan while the picture stays upright.</summary>
[BindableBubble(typeof(Sprite))]
public class BubbleIcon : Bubble, IBindableViewModel<Sprite>
{
    public SpritePainter icon;
    public Image image;

    [Description("the longer side of the world sprite, whatever the picture's own size; 0 leaves its scale alone")]
    [Stored] float iconSize;

    public override float Rotation
    {
        get => -((Transform.LocalEuler.Z % 360 + 360) % 360);
        set
        {
            Transform.LocalEuler = new(0, 0, -value);
            var picture = icon != null ? icon.Transform : image != null ? image.Transform : Transform;
            if (picture != Transform)
                picture.LocalEuler = new(0, 0, value);
        }
    }

    /// <summary>Setting it shows the sprite. Reading it always returns null.</summary>
    public virtual Sprite DataContext
    {
        get => null;
        set => Set(value);
    }

    /// <summary>Gives the picture the normal, flashing or grey look.</summary>
    public SpriteMode Look
    {
        set
        {
            if (icon != null)
                icon.SharedMaterial = Materials.Swap(icon.SharedMaterial, value);
            if (image != null)
                image.Material = Materials.Swap(image.Material, value);
        }
    }

    public void Set(Sprite sprite, SpriteMode mode = SpriteMode.Normal)
    {
        if (icon != null)
        {
            icon.Sprite = sprite;
            FitIcon();
        }
        if (image != null)
            image.Sprite = sprite;
        Look = mode;
        Show();
    }

    public BubbleIcon Init(Sprite sprite, SpriteMode mode = SpriteMode.Normal)
    {
        Set(sprite, mode);
        return this;
    }

    public Sprite GetSprite() => icon != null ? icon.Sprite : image != null ? image.Sprite : null;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        FitIcon();
    }

    void FitIcon()
    {
        if (iconSize <= 0 || icon == null || icon.Sprite == null)
            return;
        var bounds = icon.Sprite.Bounds;
        var scale = iconSize / Math.Max(bounds.Size.X, bounds.Size.Y);
        icon.Transform.LocalScale = new(scale);
        icon.Transform.LocalPosition = -bounds.Center * scale;
    }
}
