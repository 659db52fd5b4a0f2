namespace Vantor.SDK;

public partial class TiledAreaBase
{
    /// <summary>
    /// The sides on which a cell has no neighbour: 1 right, 2 below, 4 left, 8 above, and all their sums, named or not. Higher
    /// values mean that only a diagonal neighbour is missing.
    /// </summary>
    public enum PatternType
    {
        Center = 0,
        Border0 = 1,
        Border90 = 2,
        Border180 = 4,
        Border270 = 8,
        Corner0 = 3,
        Corner90 = 6,
        Corner180 = 12,
        Corner270 = 9,
        /// <summary>A cell outside the area, or an isolated cell.</summary>
        Empty = 15,
        /// <summary>The upper left.</summary>
        InvCorner0 = 16,
        /// <summary>The upper right.</summary>
        InvCorner90 = 17,
        /// <summary>The lower right.</summary>
        InvCorner180 = 18,
        /// <summary>The lower left.</summary>
        InvCorner270 = 19,
        /// <summary>The second picture below the whole area.</summary>
        Background = 20,
    }
}
