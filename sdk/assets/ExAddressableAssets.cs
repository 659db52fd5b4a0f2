namespace Vantor.SDK;

/// <summary>Loads and releases content through references. A reference that is loaded or loading is not loaded again.</summary>
public static class ExAddressableAssets
{
    /// <summary>Returns an empty operation for a null reference.</summary>
    public static ContentOperation LoadAsync(this ContentReference _reference) =>
        _reference == null ? default : _reference.IsValid ? _reference.Operation : _reference.Load<EngineObject>();

    /// <inheritdoc cref="LoadAsync(ContentReference)"/>
    public static ContentOperation<T> LoadAsync<T>(this ContentReference<T> _reference) where T : class =>
        _reference == null ? default : _reference.Load();

    public static void Release(ContentReference _reference)
    {
        if (_reference is { IsValid: true })
            _reference.Release();
    }

    public static void Release(IReadOnlyList<ContentReference> _references)
    {
        for (var i = _references.Count - 1; i >= 0; i--)
            Release(_references[i]);
    }

    /// <summary>The last loaded asset of that type in the list.</summary>
    public static bool GetAsset<T>(IReadOnlyList<ContentReference> _references, out T _asset) where T : class
    {
        for (var i = _references.Count - 1; i >= 0; i--)
            if (_references[i] is { IsValid: true, Operation.Result: T asset })
            {
                _asset = asset;
                return true;
            }
        _asset = null;
        return false;
    }
}
