namespace Vantor.Engine;

/// <summary>
/// Names the <see cref="IAssetLoader"/> of an asset class and the extensions of its files: `[LoadedBy(typeof(TextureLoader), ".png", ".svg")]`.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LoadedByAttribute(Type loader, params string[] endings) : Attribute
{
    public Type Loader { get; } = loader;

    /// <summary>The extensions, in the order in which they are tried.</summary>
    public string[] Endings { get; } = endings;
}
