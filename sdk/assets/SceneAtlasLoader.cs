namespace Vantor.SDK;

/// <summary>Loads the late atlases of a scene, gives them to the sprites that ask for them, and releases them with the scene.</summary>
[UpdateOrder(-9500)]
public class SceneAtlasLoader : SceneComponent, IAssetReferenceContainer
{
    [Flags]
    public enum UnloadFlags
    {
        OnDisable = 1,
        OnDestroy = 2,
        OnSceneChanged = 4,
    }

    const int PollMilliseconds = 100;

    static readonly Dictionary<string, Atlas> loadedAtlases = [];
    static readonly Dictionary<string, Action<Atlas>> bindingRequests = [];

    public DesignerEvent onLoadBegin = new(), onLoadComplete = new();

    [Description("raised when a load is asked for and all atlases are loaded already")]
    public DesignerEvent onLoadSkipped = new();

    [Stored, Description("in the order of loading")] AssetReferenceSpriteAtlas[] atlases = [];
    [Stored, Description("when the atlases are released")] UnloadFlags unloadFlags = UnloadFlags.OnDisable | UnloadFlags.OnDestroy;
    [Stored, Description("the profile's load waits for the atlases")] bool loadWithProfile;

    Coroutine loadingRoutine;

    static SceneAtlasLoader()
    {
        Atlas.Registered += OnAtlasRegistered;
        Atlas.Requested += OnAtlasRequested;
    }

    public bool IsLoading => loadingRoutine != null;
    public Coroutine LoadingRoutine => loadingRoutine;
    public bool AssetsAreLoaded => Array.TrueForAll(atlases, AssetIsLoaded);

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void CleanUp()
    {
        loadedAtlases.Clear();
        bindingRequests.Clear();
    }

    public static bool AssetIsLoaded(AssetReferenceSpriteAtlas reference) =>
        reference.Asset != null && reference.Operation.IsDone && GetLoaded(reference.Asset.ObjectName, out _);

    public static bool GetLoaded(string name, out Atlas atlas)
    {
        if (loadedAtlases.TryGetValue(name, out atlas) && atlas == null)
            loadedAtlases.Remove(name);
        return atlas != null;
    }

    public static void OnAtlasRegistered(Atlas atlas)
    {
        if (!GetLoaded(atlas.ObjectName, out _))
            loadedAtlases[atlas.ObjectName] = atlas;
        if (bindingRequests.Remove(atlas.ObjectName, out var bind))
            bind?.Invoke(atlas);
    }

    /// <summary>The first request for an atlas that is not loaded waits for it. Later ones are dropped.</summary>
    public static void OnAtlasRequested(string name, Action<Atlas> bind)
    {
        if (GetLoaded(name, out var atlas))
            bind?.Invoke(atlas);
        else
            bindingRequests.TryAdd(name, bind);
    }

    public IEnumerable<ContentReference> GetAssetReferences() => atlases;

    public void LoadAssets()
    {
        if (IsLoading)
            return;
        if (AssetsAreLoaded)
            onLoadSkipped.Invoke();
        else if (Delay.Queue != null)
            loadingRoutine = Delay.Coroutine(Load());
    }

    public async Task LoadAssetsWithProfile(Player player, Dictionary<string, string> profile)
    {
        LoadAssets();
        while (IsLoading)
            await ExTask.Wait(PollMilliseconds);
    }

    public void UnloadAssets()
    {
        foreach (var reference in atlases)
        {
            if (AssetIsLoaded(reference))
                loadedAtlases.Remove(reference.Asset.ObjectName);
            // A load that still runs is released too, or nobody would release its atlas.
            reference.Release();
        }
        Delay.RemoveQueue(this);
        Delay.StopCoroutineNow(ref loadingRoutine);
    }

    protected override void WhenCreated()
    {
        if (unloadFlags.HasFlag(UnloadFlags.OnSceneChanged))
        {
            if (!PlayerSceneManager.IsLoading && PlayerSceneManager.ActiveSceneData != null)
                OnFirstLoadEnd(null);
            else
                PlayerSceneManager.OnLoadEnd += OnFirstLoadEnd;
        }
        if (loadWithProfile)
            Player.OnPreload += LoadAssetsWithProfile;
        if (Delay.Queue == null)
            EngineLog.Error("Delay is not initialized yet.");
        else
            ContentStore.Initialize();
    }

    protected override void WhenEnabled()
    {
        Delay.RemoveQueue(this);
        if (!loadWithProfile || (Player.Active != null && Player.Active.LoadingPhase > Player.LoadPhase.Preload))
            LoadAssets();
    }

    protected override void WhenDisabled()
    {
        if (unloadFlags.HasFlag(UnloadFlags.OnDisable) && Delay.Queue != null)
            Delay.CallInQueueLate(UnloadAssets, this, 1);
    }

    protected override void WhenDestroyed()
    {
        Player.OnPreload -= LoadAssetsWithProfile;
        PlayerSceneManager.OnLoadEnd -= OnFirstLoadEnd;
        PlayerSceneManager.OnLoadEnd -= OnSceneChange;
        if (unloadFlags.HasFlag(UnloadFlags.OnDestroy))
            UnloadAssets();
    }

    /// <summary>The scene switch that brought this loader releases nothing.</summary>
    void OnFirstLoadEnd(string sceneName)
    {
        PlayerSceneManager.OnLoadEnd -= OnFirstLoadEnd;
        PlayerSceneManager.OnLoadEnd += OnSceneChange;
    }

    void OnSceneChange(string sceneName) => UnloadAssets();

    IEnumerator Load()
    {
        yield return null;
        onLoadBegin.Invoke();
        foreach (var reference in atlases)
        {
            if (AssetIsLoaded(reference))
                continue;
            yield return reference.Load();
            if (reference.Asset is Atlas atlas)
                OnAtlasRegistered(atlas);
        }
        loadingRoutine = null;
        onLoadComplete.Invoke();
    }
}
