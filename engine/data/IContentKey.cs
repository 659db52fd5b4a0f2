namespace Vantor.Engine;

/// <summary>Stands for content that the <see cref="ContentStore"/> can load: a label, a reference.</summary>
public interface IContentKey
{
    /// <summary>What the store is asked for.</summary>
    object RuntimeKey { get; }
}
