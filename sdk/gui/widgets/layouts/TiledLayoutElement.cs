namespace Vantor.SDK;

/// <summary>Takes a whole number of tiles, enough for what its neighbours leave of the row.</summary>
public class TiledLayoutElement : LayoutItem
{
    /// <summary>The row.</summary>
    [Stored] RectTransform parent;

    [Stored] float tileSize = 30;

    /// <summary>What the neighbours take.</summary>
    [Stored] float totalSiblingSize = 30;

    float lastKnownSize;

    public override float minWidth
    {
        get
        {
            if (flexibleWidth <= 0)
                return base.minWidth;
            if (parent != null && parent.Size.X > 0)
                lastKnownSize = parent.Size.X;
            return tileSize * MathF.Ceiling((lastKnownSize - totalSiblingSize) / tileSize);
        }
        set => base.minWidth = value;
    }
}
