namespace Vantor.SDK;

/// <summary>Knows which piece of content stands for something, such as for a scene's name.</summary>
public interface IAddressableKeyResolver
{
    /// <summary>Called once, before the first scene.</summary>
    void Initialize();

    /// <summary>Null when it does not know.</summary>
    IContentKey Resolve(object asset);

    bool TryResolve(object asset, out IContentKey key);
}
