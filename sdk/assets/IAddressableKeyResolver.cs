namespace Vantor.SDK;

/// <summary>Finds the content key for an object, such as a scene's name.</summary>
public interface IAddressableKeyResolver
{
    /// <summary>Called once, before the first scene.</summary>
    void Initialize();

    /// <summary>Returns null for an asset that it does not know.</summary>
    IContentKey Resolve(object asset);

    bool TryResolve(object asset, out IContentKey key);
}
