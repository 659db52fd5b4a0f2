namespace Vantor.SDK;

/// <summary>Takes a width of whole tiles, enough to cover the part of the row that its siblings leave free.</summary>
public class TiledLayoutElement : LayoutItem
{
    [Stored, Description("the row")]
    RectTransform parent;

    [Stored] float tileSize = 30;

    [Stored, Description("what the neighbours take")]
    float totalSiblingSize = 30;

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
