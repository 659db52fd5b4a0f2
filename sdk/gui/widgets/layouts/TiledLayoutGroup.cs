/*
 * Measures the children in the input passes and places them in the layout passes. CalcAlongAxis
 * reports the totals that SetLayoutHorizontal reads back, so the input pass has to come first.
 * GetPreferedSizeKoef then rounds the free width and yields the factor that makes the children
 * absorb the difference. Vertically, children keep their height and are only aligned.
 */
namespace Vantor.SDK;

/// <summary>
/// A row on a tiled background that never shows a partial tile. The space that the children leave free is rounded to whole
/// tiles, and the children grow or shrink by the difference.
/// </summary>
public class TiledLayoutGroup : LayoutBase
{
    [field: Stored, Description("the width of a tile")]
    public float TileSize { get; set => Change(ref field, value); } = 45;

    [field: Stored, Description("added to what is free")]
    public float TotalSizeOffset { get; set => Change(ref field, value); }

    [field: Stored] public PreferedRounding Rounding { get; set => Change(ref field, value); }

    public enum PreferedRounding
    {
        Round,
        Floor,
        Ceil,
    }

    public override void InputHorizontal()
    {
        base.InputHorizontal();
        CalcAlongAxis(0);
    }

    public override void InputVertical() => CalcAlongAxis(1);

    public override void SetLayoutHorizontal()
    {
        var width = Area.Size.X;
        var (factor, free, correction) = GetPreferedSizeKoef();
        var (min, preferred, flexible) = (TotalMin(0), TotalPreferred(0), TotalFlexible(0));
        // With room to spare and no flexible child, the row is aligned by its preferred width.
        // Otherwise it starts at the left padding, shifted by the aligned part of the rounding.
        var place = flexible == 0 && preferred < width
            ? StartOffset(0, preferred - Padding.Along(0))
            : Padding.Left - AlignmentOn(0) * TileSize * correction;
        // How far the children get from minimum to preferred width: a width of 300 between 200 and
        // 400 gives 0.5. Equal totals give 0, which avoids a division by zero.
        var part = min == preferred ? 0 : Math.Clamp((width - min) / (preferred - min), 0, 1);
        var share = width > preferred && flexible > 0 ? free / flexible : 0;
        foreach (var child in Children)
        {
            var (least, wanted, rest) = GetChildSizes(child, 0);
            // At full width a child gets wanted * factor; a flexible child also gets its share of
            // the free tiles.
            var length = least + part * (wanted * factor - least) + share * rest;
            PlaceChild(child, 0, place, length);
            place += length;
        }
    }

    public override void SetLayoutVertical()
    {
        foreach (var child in Children)
            PlaceChild(child, 1, StartOffset(1, child.Size.Y));
    }

    void CalcAlongAxis(int axis)
    {
        var padding = Padding.Along(axis);
        float min = padding, preferred = padding, flexible = 0;
        foreach (var child in Children)
        {
            var (least, wanted, rest) = GetChildSizes(child, axis);
            // Widths add up along the row, whereas the tallest child decides the height.
            if (axis == 0)
                (min, preferred, flexible) = (min + least, preferred + wanted, flexible + rest);
            else
                (min, preferred, flexible) = (Math.Max(min, least + padding), Math.Max(preferred, wanted + padding), Math.Max(flexible, rest));
        }
        SetInput(min, Math.Max(min, preferred), flexible, axis);
    }

    /// <summary>
    /// Returns the factor for the preferred widths, the free width, and the number of tiles by which it was rounded up.
    /// </summary>
    (float Factor, float Free, float Correction) GetPreferedSizeKoef()
    {
        var (width, preferred, padding) = (Area.Size.X, TotalPreferred(0), Padding.Along(0));
        var tiles = (width - preferred) / TileSize;
        // Round takes exact halves to the even number, so 2.5 tiles become 2 and 3.5 become 4.
        var whole = Rounding switch
        {
            PreferedRounding.Round => MathF.Round(tiles),
            PreferedRounding.Floor => MathF.Floor(tiles),
            PreferedRounding.Ceil => MathF.Ceiling(tiles),
            _ => tiles,
        };
        // With width 500, preferred 400 including padding 20, and tiles of 45, 2.22 tiles round to
        // 2. Without an offset, 90 stay free and the factor is 390 / 380.
        var free = Math.Max(0, TileSize * whole + TotalSizeOffset);
        // Children without a preferred width get no extra width.
        var factor = preferred > padding ? (width - free - padding) / (preferred - padding) : 1;
        // With nothing free, a factor below 1 is dropped, because the caller already shrinks the
        // children towards their minimum and would do so twice. The last value is negative when
        // the count was rounded down.
        return (free <= 0 && factor < 1 ? 1 : factor, free, Math.Max(0, whole) - tiles);
    }

    /// <summary>
    /// Vertically, the current height serves as both minimum and preferred size.
    /// </summary>
    static (float Min, float Preferred, float Flexible) GetChildSizes(RectTransform child, int axis) => axis == 0
        ? (Layout.Min(child, 0), Layout.Preferred(child, 0), Layout.Flexible(child, 0))
        : (child.Size.Y, child.Size.Y, 0);
}
