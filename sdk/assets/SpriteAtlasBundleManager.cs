namespace Vantor.SDK;

/// <summary>
/// Loads atlases that are not included from the start when their sprites are drawn. In a group of atlases, such as the seasons,
/// the selected one is used for all sprites.
/// </summary>
[Settings(_filename: "AtlasManager.asset")]
public partial class SpriteAtlasBundleManager : Settings<SpriteAtlasBundleManager>
{
    static readonly Dictionary<string, Atlas> Loaded = [];

    /// <summary>The callbacks that give sprites an atlas, by the name under which they request it.</summary>
    static readonly Dictionary<string, Action<Atlas>> Binders = [];

    /// <summary>The names of atlases that were requested and are not loaded yet.</summary>
    static readonly HashSet<string> Requests = [];

    static int _activeLoadingCount;

    [Stored, Description("groups of atlases that stand in for each other")]
    AtlasOptions[] options = [];

    /// <summary>Whether an atlas is being exchanged.</summary>
    public static bool IsLoading => _activeLoadingCount > 0;

    public IReadOnlyList<AtlasOptions> Options => options;

    /// <summary>Registers the atlas for all later requests for the name.</summary>
    public static void RegisterAtlas(Atlas atlas, string name)
    {
        Loaded[name] = atlas;
        if (Binders.TryGetValue(name, out var bind) && Requests.Remove(name))
            bind(atlas);
    }

    /// <summary>Registers the atlas once it is loaded.</summary>
    public static async void RegisterAtlas(Task<Atlas> loading, string name)
    {
        var atlas = await loading;
        if (atlas == null)
            EngineLog.Error("Failed to load atlas " + name);
        else
            RegisterAtlas(atlas, name);
    }

    public static void UnregisterAtlas(string name) => Loaded.Remove(name);

    public static bool GetLoaded(string name, out Atlas atlas)
    {
        if (Loaded.TryGetValue(name, out atlas) && atlas != null)
            return true;
        Loaded.Remove(name);
        atlas = null;
        return false;
    }

    /// <summary>Binds the sprites of that atlas name to another atlas. Returns false if none of them has been drawn yet.</summary>
    public static bool TryBind(string atlasName, Atlas atlas)
    {
        if (!Binders.TryGetValue(atlasName, out var bind))
            return false;
        bind(atlas);
        return true;
    }

    /// <summary>Redraws all canvases.</summary>
    public static void UpdateCanvases()
    {
        foreach (var canvas in new List<Canvas>(Canvas.All))
        {
            canvas.Enabled = false;
            canvas.Enabled = true;
        }
    }

    public void Init()
    {
        foreach (var group in options)
        {
            group.Init();
            if (group.Selected is { } selected)
                foreach (var reference in group.Atlases)
                    RegisterAtlas(selected.GetAtlas(), reference.AtlasName);
        }
    }

    public void DeInit()
    {
        foreach (var group in options)
            foreach (var reference in group.Atlases)
                ExAddressableAssets.Release(reference.Atlas);
    }

    /// <summary>The group that the atlas is in, or null.</summary>
    public AtlasOptions GetOptions(Atlas atlas) => atlas == null ? null : Array.Find(options, group => group.GotAtlas(atlas.ObjectName));

    /// <summary>Gives the atlas to all sprites of its group.</summary>
    public void ActivateAtlas(Atlas atlas)
    {
        if (GetOptions(atlas) is { } group)
            foreach (var reference in group.Atlases)
                TryBind(reference.AtlasName, atlas);
        else
            TryBind(atlas.ObjectName, atlas);
    }

    /// <summary>Activates the atlas once it is loaded, then calls back with whether that succeeded.</summary>
    public async void ActivateAtlas(Task<Atlas> loading, Action<bool> onDone)
    {
        var success = false;
        _activeLoadingCount++;
        try
        {
            var atlas = await loading;
            if (atlas != null)
            {
                ActivateAtlas(atlas);
                success = true;
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        _activeLoadingCount--;
        if (!success)
            EngineLog.Error("Failed to load atlas");
        onDone?.Invoke(success);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void OnSettingsInitialized()
    {
        Atlas.Registered += OnAtlasRegistered;
        Atlas.Requested += OnAtlasRequested;
        Instance.Init();
    }

    static void OnAtlasRequested(string name, Action<Atlas> bindAction)
    {
        Binders[name] = bindAction;
        if (GetLoaded(name, out var atlas))
            bindAction(atlas);
        else
            Requests.Add(name);
    }

    static void OnAtlasRegistered(Atlas atlas)
    {
        var name = atlas.ObjectName;
        var group = Instance.GetOptions(atlas);
        if (group?.Selected is { } selected && selected.IsAtlas(name))
            foreach (var reference in group.Atlases)
                RegisterAtlas(atlas, reference.AtlasName);
        // An atlas that is not its group's selected one does not replace an atlas that is already loaded.
        else if (group == null || !GetLoaded(name, out _))
            RegisterAtlas(atlas, name);
    }
}
