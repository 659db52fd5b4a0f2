namespace Vantor.Engine;

/// <summary>The layers of the common sorting.</summary>
public static class SortLayers
{
    // By id. Values are the places from back to front, the default layer at 0.
    static readonly List<(string Name, int Value)> known = [("Default", 0), ("GUI", 1), ("Ground", -2), ("Shadows", -1)];

    /// <summary>All layers from back to front.</summary>
    public static IReadOnlyList<SortLayer> All { get; private set; } = [new(2), new(3), Default, GUI];

    /// <summary>Where everything is that names no other layer: id and value 0.</summary>
    public static SortLayer Default => new(0);

    /// <summary>The interface, above the world.</summary>
    public static SortLayer GUI => new(1);

    internal static IEnumerable<string> Names => known.ConvertAll(static layer => layer.Name);

    /// <summary>The layer of that name, or none.</summary>
    public static SortLayer? Find(string name)
    {
        int id = known.FindIndex(layer => layer.Name == name);
        return id < 0 ? null : new SortLayer(id);
    }

    /// <summary>Adds a layer in front of all others.</summary>
    public static SortLayer AddAbove(string name) => Add(name, All[^1].Value + 1);

    /// <summary>Adds a layer behind all others, with a value below 0.</summary>
    public static SortLayer AddBelow(string name) => Add(name, All[0].Value - 1);

    internal static (string Name, int Value) Info(int id) => known[(uint)id < (uint)known.Count ? id : 0];

    static SortLayer Add(string name, int value)
    {
        if (Find(name) is { } present) return present;
        known.Add((name, value));
        var layer = new SortLayer(known.Count - 1);
        All = value < 0 ? [layer, .. All] : [.. All, layer];
        return layer;
    }
}
