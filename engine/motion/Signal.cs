namespace Vantor.Engine;

/// <summary>A signal that a timeline sends, identified by its name.</summary>
public sealed class Signal : DataAsset
{
}
