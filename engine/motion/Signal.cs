namespace Vantor.Engine;

/// <summary>Something that a timeline tells; known by its name.</summary>
public sealed class Signal : DataAsset
{
}
