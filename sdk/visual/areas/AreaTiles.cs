namespace Vantor.SDK;

/// <summary>The pictures of an area. A missing picture is replaced by the previous one, rotated by 90 degrees clockwise.</summary>
public class AreaTiles : DataAsset
{
    [Description("parts of the painter's texture, from 0 to 1")]
    public Dictionary<TiledAreaBase.PatternType, Rect> Parts = [];
}
