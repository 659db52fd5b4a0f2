namespace Vantor.Engine;

/// <summary>The layers of scene objects by name.</summary>
public static class Layers
{
    static readonly string?[] names = new string?[32];

    static Layers()
    {
        names[0] = "Default";
        names[5] = "UI";
        names[8] = "Clickable";
        names[9] = "Clicker";
        names[10] = "Area";
    }

    /// <summary>The interface's layer.</summary>
    public const int Interface = 5;

    /// <summary>The number of a layer, -1 for an unknown name.</summary>
    public static int Of(string name) => string.IsNullOrEmpty(name) ? -1 : Array.IndexOf(names, name);

    /// <summary>The name of a layer, empty when it has none.</summary>
    public static string Name(int layer) => names[layer] ?? "";

    /// <summary>The mask that holds the layers of these names; unknown ones add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (var name in names)
            if (Of(name) is >= 0 and var layer)
                mask |= 1 << layer;
        return mask;
    }
}
