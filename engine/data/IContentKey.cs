namespace Vantor.Engine;

/// <summary>Stands for content that the <see cref="ContentStore"/> can load: a label, a reference.</summary>
public interface IContentKey
{
    /// <summary>The key that is passed to the content store.</summary>
    object RuntimeKey { get; }
}
