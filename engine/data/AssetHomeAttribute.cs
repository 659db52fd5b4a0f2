namespace Vantor.Engine;

/// <summary>Where assets of this class are looked for when a text names them without a path: `item: Wheat`.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetHomeAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}
