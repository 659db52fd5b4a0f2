namespace Vantor.SDK;

/// <summary>Gets the remaining download size and clears downloaded content.</summary>
public static class AddressableRuntimeExtensions
{
    /// <summary>The bytes still to be downloaded for a key.</summary>
    public static event Action<string, long> CallbackForSizeRequest;

    public static event Action<string> OnClearedCacheForPack;

    public static void RequestRemainingSize(string key) => ContentStore.Size(key).Completed += size => Answer(key, size);

    public static IEnumerator RequestRemainingSizeCoroutine(string key)
    {
        var size = ContentStore.Size(key);
        yield return size;
        Answer(key, size);
    }

    public static void ClearAdressablesCache(string key) => ContentStore.ClearCache(key).Completed += cleared =>
    {
        if (cleared.Result)
            OnClearedCacheForPack?.Invoke(key);
        cleared.Release();
    };

    /// <summary>Reports completion even when there was nothing to clear.</summary>
    public static IEnumerator ClearAdressablesCacheCoroutine(string key)
    {
        var cleared = ContentStore.ClearCache(key);
        yield return cleared;
        cleared.Release();
        OnClearedCacheForPack?.Invoke(key);
    }

    static void Answer(string key, ContentOperation<long> size)
    {
        CallbackForSizeRequest?.Invoke(key, size.Result);
        size.Release();
    }
}
