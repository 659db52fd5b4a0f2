namespace Vantor.SDK;

/// <summary>Shows how far something has come.</summary>
public class BubbleFill : BubbleIcon
{
    [Description("fills up too, for templates whose picture stays whole")]
    [Stored, MayBeLeftOut] Image ring;

    public void Set(Sprite sprite, float progress)
    {
        Set(sprite);
        Set(progress);
    }

    /// <param name="progress">From 0 to 1.</param>
    public void Set(float progress)
    {
        if (image != null)
            image.Fill = progress;
        ring.Fill = progress;
        if (icon != null)
        {
            icon.DrawMode = SpriteDrawMode.Sliced;
            icon.Size = icon.Size with { X = progress };
        }
        Show();
    }
}
