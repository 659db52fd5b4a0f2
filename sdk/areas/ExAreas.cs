namespace Vantor.SDK;

public static class ExAreas
{
    /// <summary>The index of the area that owns a cell, or -1.</summary>
    public static int AreaIndex(this Node node) => AreaManager.AreaGet(node);
}
