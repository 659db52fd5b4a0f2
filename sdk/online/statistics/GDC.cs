namespace Vantor.SDK;

/// <summary>
/// Runs only in the diagnostic mode. Once a second it looks at the textures in use, and logs an error about atlases that are split over
/// several pages and about large textures outside any atlas. It spreads the work over many frames.
/// </summary>
public class GDC : SceneComponent
{
    const string AtlasPagePrefix = "sactx-";
    const int LargeArea = 0x40000, CollectedPerFrame = 12, MatchedPerFrame = 52;

    [Description("whether inactive objects are examined too")] public bool mode;

    readonly Dictionary<Texture, (string Name, int Width, int Height)> _textures = [];
    readonly List<string> _atlases = [];
    readonly HashSet<string> _reported = [];
    readonly Dictionary<SceneObject, string> _hierarchyCache = [];
    readonly StringBuilder _strBuilder = new(256);

    [AtStart(StartPhase.AfterFirstScene)]
    public static void CreateCheckObject()
    {
        if (NetworkConfig.LogServerUrl.Length == 0 || SceneObject.First<GDC>() != null)
            return;
        // The log server answers only after the first frames, so the tracker is made again when it has.
        Statistics.OnFirstWave -= OnFirstWave;
        Statistics.OnFirstWave += OnFirstWave;
        new SceneObject("Atlas Counter", typeof(GDC)).KeepAcrossScenes();
    }

    public static bool AddressableResourceExists(object key, Type type) => ContentStore.Has(key, type);

    public void Clear()
    {
        _textures.Clear();
        _atlases.Clear();
    }

    public void PlaceTexture(Texture texture)
    {
        var name = texture.ObjectName;
        if (!_textures.TryAdd(texture, (name, texture.Width, texture.Height)))
            return;
        if (!IsAtlasPage(name) && texture.Width * texture.Height < LargeArea)
            return;
        var atlas = name.Split('-') is [.., var secondToLast, _] ? secondToLast : name;
        if (atlas.Length > 0 && !_atlases.Contains(atlas))
            _atlases.Add(atlas);
    }

    /// <summary>The object's name, followed by each ancestor's name and a dot.</summary>
    public string Hierarchy(SceneObject target)
    {
        if (target == null)
            return "";
        if (_hierarchyCache.TryGetValue(target, out var path))
            return path;
        _strBuilder.Clear().Append(target.ObjectName);
        for (var parent = target.Transform.Parent; parent != null; parent = parent.Parent)
            _strBuilder.Append(parent.ObjectName).Append('.');
        return _hierarchyCache[target] = _strBuilder.ToString();
    }

    protected override async void WhenStarted()
    {
        SceneStore.SceneLoaded += OnSceneLoaded;
        SceneStore.SceneUnloaded += OnSceneUnloaded;
        if (!Statistics.isFirstWaveLog)
        {
            DestroyNow(SceneObject);
            return;
        }
        try
        {
            while (this != null && SceneStore.Active.BuildIndex < 1)
                await ExTask.Wait(1000);
            await Track();
        }
        catch (Exception e)
        {
            EngineLog.Error("GDC start error " + e.Message + e.StackTrace);
        }
    }

    protected override void WhenDestroyed()
    {
        SceneStore.SceneLoaded -= OnSceneLoaded;
        SceneStore.SceneUnloaded -= OnSceneUnloaded;
    }

    static void OnFirstWave(bool isAnswered)
    {
        if (Statistics.isFirstWaveLog)
            CreateCheckObject();
    }

    static bool IsAtlasPage(string name) => name.StartsWith(AtlasPagePrefix, StringComparison.Ordinal);

    static Texture TextureOf(Image image) => image != null && image.Enabled ? image.MainTexture : null;

    static Texture TextureOf(SpritePainter painter) => painter != null && painter.Sprite != null ? painter.Sprite.Texture : null;

    static async Task Examine<T>(List<T> objects, int perFrame, Action<T> examine)
    {
        for (var i = 1; i <= objects.Count; i++)
        {
            examine(objects[i - 1]);
            if (i % perFrame == 0)
                await Task.Yield();
        }
    }

    void OnSceneLoaded(Scene scene, bool isAdditive) => Clear();

    void OnSceneUnloaded(Scene scene) => Clear();

    void PlaceIfAny(Texture texture)
    {
        if (texture != null)
            PlaceTexture(texture);
    }

    async Task Track()
    {
        while (this != null)
        {
            await ExTask.Wait(1000);
            var images = SceneObject.All<Image>(mode);
            await Task.Yield();
            var painters = SceneObject.All<SpritePainter>(mode);
            await Task.Yield();
            await Examine(images, CollectedPerFrame, image => PlaceIfAny(TextureOf(image)));
            await Examine(painters, CollectedPerFrame, painter => PlaceIfAny(TextureOf(painter)));
            if (_atlases.Count < _textures.Count)
                await Report(images, painters);
        }
        Clear();
    }

    async Task Report(List<Image> images, List<SpritePainter> painters)
    {
        // Copies, because a scene may load and clear both while this waits.
        var seen = new List<KeyValuePair<Texture, (string Name, int Width, int Height)>>(_textures);
        var atlases = _atlases.ToArray();
        var alive = seen.FindAll(entry => entry.Key != null);
        var head = $"textures: {seen.Count} .. {string.Concat(alive.ConvertAll(entry => entry.Value.Name + "; "))}";
        var body = new StringBuilder();
        foreach (var atlas in atlases)
        {
            var pages = alive.FindAll(entry => entry.Key.ObjectName.Contains($"-{atlas}-", StringComparison.Ordinal)).Count;
            if (pages < 2 || !_reported.Add(atlas))
                continue;
            body.Append($"\r\nAtlas {atlas}: {pages}\r\n");
            await Task.Yield();
        }
        foreach (var (texture, (name, width, height)) in alive)
        {
            if (IsAtlasPage(name) || width * height < LargeArea || await FindUsers(texture, name, images, painters) is not { Length: > 0 } users)
                continue;
            body.Append($"\r\n{name}: {users}\r\n");
            await Task.Yield();
        }
        if (body.Length > 0 && this != null)
            EngineLog.Error(head + body);
    }

    /// <summary>The paths of the objects that show a texture. An image is listed once, a sprite painter in every pass.</summary>
    async Task<string> FindUsers(Texture texture, string name, List<Image> images, List<SpritePainter> painters)
    {
        var paths = new StringBuilder();
        await Examine(images, MatchedPerFrame, image =>
        {
            if (texture != null && TextureOf(image) == texture && !AddressableResourceExists(name, texture.GetType())
                && _reported.Add(Hierarchy(image.SceneObject)))
                paths.Append("\r\n").Append(Hierarchy(image.SceneObject));
        });
        await Examine(painters, MatchedPerFrame, painter =>
        {
            var shown = TextureOf(painter);
            if (texture != null && shown != null && shown.ObjectName == name && !_reported.Contains(Hierarchy(painter.SceneObject)))
                paths.Append("\r\n").Append(Hierarchy(painter.SceneObject));
        });
        return paths.ToString();
    }
}
