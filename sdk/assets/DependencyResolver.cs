namespace Vantor.SDK;

/// <summary>
/// Keeps the content that its providers list in memory. Each profile load first releases what is no longer needed, then loads
/// what is missing and registers databases and similar assets. <c>await DependencyResolver.ValidateLoadedDependencies()</c>
/// </summary>
[Settings]
public partial class DependencyResolver : Settings<DependencyResolver>
{
    /// <summary>What was loaded for each key: a label, or a reference.</summary>
    public static readonly Dictionary<object, IList<EngineObject>> CurrentlyLoaded = [];

    // How many keys hold each object.
    static readonly Dictionary<IRegistrable, int> RegisterCounter = [];
    static readonly Dictionary<object, ContentOperation<IList<EngineObject>>> operations = [];

    [Stored, Description("the providers that list the required content")]
    DependenciesProvider[] providers = [];

    /// <summary>Raised with the loading progress, from 0 to 1.</summary>
    public static event Action<float> OnProgress;

    public static Task ValidateLoadedDependencies()
    {
        Log("ValidateLoadedDependencies (async) started.");
        return Instance.ValidateAsync();
    }

    public static IEnumerator ValidateLoadedDependenciesCoroutine(Action onComplete)
    {
        Log("ValidateLoadedDependencies (coroutine) started.");
        return Instance.ValidateCoroutine(onComplete);
    }

    public async Task ValidateAsync()
    {
        var keys = CollectKeys();
        Log($"Collected {keys.Count} unique keys from providers.");
        ReleaseUnused(keys);
        await LoadLabelsAsync(keys);
        Log("ValidateAsync completed.");
    }

    public IEnumerator ValidateCoroutine(Action onComplete)
    {
        var keys = CollectKeys();
        Log($"Collected {keys.Count} unique keys from providers (coroutine).");
        ReleaseUnused(keys);
        yield return LoadLabelsCoroutine(keys);
        onComplete?.Invoke();
        Log("ValidateCoroutine completed.");
    }

    public static async Task LoadLabelsAsync(IEnumerable<object> labels)
    {
        foreach (var loading in LoadLabels(labels, "Async"))
            await loading.Task;
    }

    public static IEnumerator LoadLabelsCoroutine(IEnumerable<object> labels)
    {
        foreach (var loading in LoadLabels(labels, "Coroutine"))
            yield return loading;
    }

    public static void ReleaseUnused(ICollection<object> used)
    {
        var unused = new List<object>(CurrentlyLoaded.Keys).FindAll(key => !used.Contains(key));
        Log($"Releasing {unused.Count} unused keys: {unused.ToStringElements(true)}");
        foreach (var key in unused)
        {
            var assets = CurrentlyLoaded[key];
            Log($"Releasing assets for key: {key} (count: {assets.Count})");
            foreach (var asset in assets)
                if (AsRegistrable(asset) is { } registrable)
                    Unregister(registrable, key);
            operations.Remove(key, out var operation);
            operation.Release();
            CurrentlyLoaded.Remove(key);
            Log("Released and removed key from CurrentlyLoaded: " + key);
        }
    }

    /// <summary>Registers the registrable objects, higher priorities first. An object is registered once, however many keys hold it.</summary>
    public static void RegisterLoadedObjects(IReadOnlyDictionary<object, IList<EngineObject>> loaded)
    {
        var registrables = new PriorityList<IRegistrable>();
        var atlases = 0;
        foreach (var assets in loaded.Values)
            foreach (var asset in assets)
                if (AsRegistrable(asset) is { } registrable)
                {
                    registrables.Add(registrable, registrable.GetRegisterPriority);
                    if (registrable is AtlasAsset)
                        atlases++;
                }
        Log($"Registering {registrables.Count} registrables ({atlases} SpriteAtlases, {registrables.Count} total registrables)");
        foreach (var registrable in registrables)
        {
            var count = RegisterCounter[registrable] = RegisterCounter.GetValueOrDefault(registrable) + 1;
            if (count > 1)
            {
                Log($"Incremented ref count for {registrable}: now {count}");
                continue;
            }
            Log($"Registering new asset: {registrable} (type: {registrable.GetType().Name})");
            registrable.Register();
        }
    }

    public static void Progress(float value)
    {
        Log(string.Create(CultureInfo.InvariantCulture, $"Progress: {value:P0} ({value:F2})"));
        OnProgress?.Invoke(value);
    }

    public static void Log(string message) => GlobalLog.Send(message, LogSource.AddressableContent);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Log($"OnEnable called. Initializing {providers.Length} providers.");
        foreach (var provider in providers)
            provider?.Init();
    }

    protected override void WhenDisabled()
    {
        Log($"OnDisable called. Deinitializing {providers.Length} providers.");
        base.WhenDisabled();
        foreach (var provider in providers)
            provider?.DeInit();
    }

    HashSet<object> CollectKeys()
    {
        var keys = new HashSet<object>();
        foreach (var provider in providers)
            keys.UnionWith(provider.CollectKeys());
        return keys;
    }

    /// <summary>
    /// Starts all loads at once and yields them one by one. The caller waits for each before it takes the next.
    /// </summary>
    static IEnumerable<ContentOperation<IList<EngineObject>>> LoadLabels(IEnumerable<object> labels, string form)
    {
        var keys = new List<object>(labels).FindAll(static key => !CurrentlyLoaded.ContainsKey(key));
        Log($"{form}: {keys.Count} new keys to load: {keys.ToStringElements(true)}");
        if (keys.Count == 0)
        {
            Progress(1);
            yield break;
        }
        var loads = keys.ConvertAll(key =>
        {
            Log($"{form}: Starting load for key: {key}");
            return ContentStore.LoadAll<EngineObject>(key);
        });
        var loaded = new Dictionary<object, IList<EngineObject>>();
        for (var i = 0; i < keys.Count; i++)
        {
            var (key, load) = (keys[i], loads[i]);
            yield return load;
            if (load.Status == ContentStatus.Succeeded)
            {
                operations[key] = load;
                CurrentlyLoaded[key] = loaded[key] = load.Result;
                Log($"{form}: Successfully loaded {load.Result.Count} assets for key: {key}");
            }
            else
                EngineLog.Error($"{form}: Failed to load dependency: {key}, Error: {load.Error?.Message}");
            Progress((i + 1f) / keys.Count);
        }
        RegisterLoadedObjects(loaded);
    }

    static void Unregister(IRegistrable registrable, object key)
    {
        if (!RegisterCounter.TryGetValue(registrable, out var count))
        {
            EngineLog.Error($"Trying to unregister {registrable}, but it was not registered. Key: {key}");
            return;
        }
        if (--count > 0)
        {
            RegisterCounter[registrable] = count;
            Log($"Decremented ref count for {registrable}: now {count}");
            return;
        }
        RegisterCounter.Remove(registrable);
        registrable.Unregister();
        Log($"Unregistered {registrable} (type: {registrable.GetType().Name})");
    }

    static IRegistrable AsRegistrable(EngineObject asset) => asset == null ? null : asset is Atlas atlas ? new AtlasAsset(atlas) : asset as IRegistrable;

    /// <summary>Names content that must be in memory.</summary>
    public abstract class DependenciesProvider
    {
        public virtual void Init() => Log($"Provider {GetType().Name} initialized.");

        public virtual void DeInit() => Log($"Provider {GetType().Name} deinitialized.");

        /// <summary>Returns labels as strings, and references.</summary>
        public abstract IEnumerable<object> CollectKeys();
    }

    /// <summary>Lets sprites find an atlas as long as it is loaded.</summary>
    public readonly record struct AtlasAsset(Atlas Atlas) : IRegistrable
    {
        string Name => Atlas == null ? "null" : Atlas.ObjectName;

        public void Register()
        {
            Log("Registering SpriteAtlas: " + Name);
            SpriteAtlasBundleManager.RegisterAtlas(Atlas, Atlas.ObjectName);
        }

        public void Unregister()
        {
            Log("Unregistering SpriteAtlas: " + Name);
            SpriteAtlasBundleManager.UnregisterAtlas(Atlas.ObjectName);
        }
    }
}
