using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>
/// Brings the atlases that are not part of the game from the start, when their sprites are drawn. Of the atlases of a group, such as
/// those of the seasons, the chosen one serves all sprites.
/// </summary>
[Settings(_filename: "AtlasManager.asset")]
public partial class SpriteAtlasBundleManager : Settings<SpriteAtlasBundleManager>
{
    static readonly Dictionary<string, Atlas> Loaded = [];

    /// <summary>How sprites take an atlas, by the name under which they ask for it.</summary>
    static readonly Dictionary<string, Action<Atlas>> Binders = [];

    /// <summary>What was asked for and is not there yet.</summary>
    static readonly HashSet<string> Requests = [];

    static int _activeLoadingCount;

    [Stored, Description("groups of atlases that stand in for each other")]
    AtlasOptions[] options = [];

    /// <summary>Whether an atlas is being exchanged.</summary>
    public static bool IsLoading => _activeLoadingCount > 0;

    public IReadOnlyList<AtlasOptions> Options => options;

    /// <summary>From now on the atlas serves those who ask for the name.</summary>
    public static void RegisterAtlas(Atlas atlas, string name)
    {
        Loaded[name] = atlas;
        if (Binders.TryGetValue(name, out var bind) && Requests.Remove(name))
            bind(atlas);
    }

    /// <summary>The same once it is loaded.</summary>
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

    /// <summary>Gives the sprites of that name another atlas. False when none was drawn yet.</summary>
    public static bool TryBind(string atlasName, Atlas atlas)
    {
        if (!Binders.TryGetValue(atlasName, out var bind))
            return false;
        bind(atlas);
        return true;
    }

    /// <summary>Has all interfaces drawn anew.</summary>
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

    /// <summary>The same once it is loaded; then calls back with whether that worked.</summary>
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
        // Of a group, another atlas than the chosen one takes no place that is filled.
        else if (group == null || !GetLoaded(name, out _))
            RegisterAtlas(atlas, name);
    }
}
