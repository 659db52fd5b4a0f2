/*
 * Loads content through ContentStore and keeps one handle for each reference, so repeated requests
 * share a task. The list methods and InstantiateAsync go through LoadAssetAsync, which is the
 * place where handles are made. Dispose releases the handles and empties the cache. If the owner
 * forgets it, the finalizer posts the same work to the thread context captured at construction.
 */
using System.Threading;

namespace Vantor.SDK;

/// <summary>Loads assets for one owner, each once, and releases all of them when it is disposed.</summary>
public class AddressableAssetsLoader<T> : IDisposable where T : class
{
    /// <summary>
    /// A static field of a generic class exists once for each T, so IDs are unique only among
    /// loaders of the same type.
    /// </summary>
    static int _instanceCounter;

    readonly Dictionary<ContentReference, ContentOperation<T>> _cachedHandles = [];
    readonly int _instanceId = ++_instanceCounter;
    /// <summary>
    /// Create the loader on the main thread: the finalizer posts its work to this context, and does
    /// nothing if it is null.
    /// </summary>
    readonly SynchronizationContext mainThread = SynchronizationContext.Current;

    public AddressableAssetsLoader() => Log($"Created {Name} (ID: {_instanceId})");

    // The finalizer runs on its own thread, which must not access game state.
    ~AddressableAssetsLoader() => mainThread?.Post(_ =>
    {
        Log($"Finalizer called on {Name} (ID: {_instanceId}) — possible missing Dispose()!");
        Dispose();
    }, null);

    static string Name => $"AddressableAssetsLoader<{typeof(T).Name}>";

    /// <summary>Null when the load fails, which is logged once; it is not tried again.</summary>
    public Task<T> LoadAssetAsync(ContentReference reference)
    {
        var key = GetAssetKey(reference);
        Log("LoadAssetAsync requested for: " + key);
        if (_cachedHandles.TryGetValue(reference, out var known))
        {
            Log($"Cache HIT for: {key} (ID: {_instanceId})");
            return known.Task;
        }
        Log("Cache MISS — starting load for: " + key);
        // The handle is stored before the load ends, so a second request in the meantime joins the
        // first. A failed handle stays too, and later requests get its finished task.
        var loading = _cachedHandles[reference] = ContentStore.Load<T>(reference);
        loading.Completed += loaded =>
        {
            if (loaded.Status == ContentStatus.Succeeded)
                Log($"Load SUCCEEDED for: {key} (result: {loaded.Result})");
            else
                EngineLog.Error($"Load FAILED for: {key}. Error: {loaded.Error?.Message}");
        };
        return loading.Task;
    }

    /// <summary>
    /// The tasks come in the order of the references, and a reference that occurs twice yields the
    /// same task twice.
    /// </summary>
    public List<Task<T>> LoadAssetsAsync(ReadOnlySpan<ContentReference> references)
    {
        Log($"LoadAssetsAsync called for {references.Length} assets (ID: {_instanceId})");
        var tasks = new List<Task<T>>(references.Length);
        foreach (var reference in references)
            tasks.Add(LoadAssetAsync(reference));
        return tasks;
    }

    /// <summary>
    /// A null sequence is logged and gives null, not an empty list, so check the result before
    /// awaiting the tasks.
    /// </summary>
    public List<Task<T>> LoadAssetsAsync(IEnumerable<ContentReference> references)
    {
        if (references == null)
        {
            EngineLog.Error("Assets cannot be null.");
            return null;
        }
        ContentReference[] array = [.. references];
        Log($"LoadAssetsAsync (IEnumerable) converted to {array.Length} assets (ID: {_instanceId})");
        return LoadAssetsAsync(array.AsSpan());
    }

    /// <summary>Creates an object from the referenced template. If that fails, logs it and returns null.</summary>
    public async Task<SceneObject> InstantiateAsync(ContentReference reference, Transform parent)
    {
        var key = GetAssetKey(reference);
        try
        {
            Log($"InstantiateAsync requested for: {key} under parent: {(parent == null ? "null" : parent.SceneObject.ObjectName)}");
            var asset = await LoadAssetAsync(reference);
            // A failed load arrives here as null, doesn't match, and is logged with an empty type.
            if (asset is SceneObject template)
            {
                // The loader keeps no record of the copy. Dispose releases the handle of the
                // template, and the copy is left to the caller.
                var made = template.Clone(parent);
                Log($"Instantiate SUCCEEDED: {made.ObjectName} (from {key})");
                return made;
            }
            EngineLog.Error($"Instantiate FAILED: asset {key} is not a template of a scene object (type: {asset?.GetType().Name})");
        }
        catch (Exception e)
        {
            EngineLog.Error($"InstantiateAsync exception for {key}: {e.Message}");
        }
        return null;
    }

    public void Dispose()
    {
        Log($"Dispose called on {Name} (ID: {_instanceId}). Releasing {_cachedHandles.Count} handles.");
        // Stops the finalizer from reporting a missing Dispose after this one.
        GC.SuppressFinalize(this);
        foreach (var (reference, loaded) in _cachedHandles)
        {
            Log("Releasing asset: " + GetAssetKey(reference));
            loaded.Release();
        }
        // With the cache empty, a second Dispose releases nothing twice.
        _cachedHandles.Clear();
        Log($"{Name} (ID: {_instanceId}) fully disposed.");
    }

    /// <summary>
    /// The key serves the log only, as the cache is keyed by the reference itself. A sub-object's
    /// name comes first, then the runtime key, then the Guid.
    /// </summary>
    static string GetAssetKey(ContentReference reference) =>
        !string.IsNullOrEmpty(reference.SubObject) ? reference.SubObject : reference.RuntimeKey?.ToString() ?? reference.Guid;

    static void Log(string message) => GlobalLog.Send($"[{Name}] {message}", LogSource.AddressableContent);
}
