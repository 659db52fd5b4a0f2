namespace Vantor.Engine;

/// <summary>The list of sorting layers.</summary>
public static class SortLayers
{
    // Both lists are indexed by id. A value is the layer's position from back to front, with the default layer at 0.
    static readonly string[] names = ["Default", "GUI", "Ground", "Shadows", "MovingShadows"];
    static readonly int[] values = [0, 1, -3, -2, -1];

    /// <summary>All layers from back to front.</summary>
    public static IReadOnlyList<SortLayer> All { get; } = [new(2), new(3), Moving, Default, GUI];

    /// <summary>The default layer. Its id and value are 0.</summary>
    public static SortLayer Default => new(0);

    /// <summary>The shadows of what moves, and marks on the ground. The layers below it seldom change.</summary>
    internal static SortLayer Moving => new(4);

    /// <summary>The interface, above the world.</summary>
    public static SortLayer GUI => new(1);

    internal static IReadOnlyList<string> Names => names;
    internal static string NameOf(int id) => names[Known(id)];
    internal static int ValueOf(int id) => values[Known(id)];

    /// <summary>Returns the layer of that name, or null.</summary>
    public static SortLayer? Find(string name)
    {
        int id = Array.IndexOf(names, name);
        return id < 0 ? null : new SortLayer(id);
    }

    static int Known(int id) => (uint)id < (uint)values.Length ? id : 0;
}
