using System.Reflection;

namespace Vantor.Engine;

/// <summary>
/// Finds assets by their path in the content folder, with or without the extension. Each is loaded once and shared. A missing or broken asset is
/// returned as null.
/// </summary>
public static class AssetStore
{
    static readonly Dictionary<(string Path, Type? Loader), EngineObject> loaded = [];
    static readonly HashSet<(string Path, Type? Loader)> broken = [];
    static readonly Dictionary<EngineObject, string> paths = [];
    static readonly HashSet<EngineObject> lent = [];
    static readonly Dictionary<Type, LoadedByAttribute?> loaders = [];
    static readonly Dictionary<Type, AssetHomeAttribute?> homes = [];
    static ContentFiles? files;

    // The default asset class for each file extension.
    static readonly Lazy<Dictionary<string, Type>> byEnding = new(static () =>
    {
        var classes = new Dictionary<string, Type>();
        foreach (var type in StoredClasses.Derived(typeof(EngineObject)))
            foreach (var ending in type.GetCustomAttribute<LoadedByAttribute>(false)?.Endings ?? [])
                classes.TryAdd(ending, type);
        return classes;
    });

    /// <summary>Switches to another content folder. Texts are read from the compiled file unless they have changed since it was written.</summary>
    public static void Open(string folder, string? compiledFile = null)
    {
        loaded.Clear();
        broken.Clear();
        paths.Clear();
        lent.Clear();
        TemplatePlans.Clear();
        files = new ContentFiles(folder, compiledFile);
        Version++;
    }

    /// <summary>Lets files that were missing or broken be tried again. Loaded assets stay.</summary>
    public static void ForgetFailures()
    {
        broken.Clear();
        TemplatePlans.Clear();
        Files.Refresh();
    }

    /// <summary>Whether any asset class is loaded from files with this extension.</summary>
    internal static bool HasLoader(string ending) => byEnding.Value.ContainsKey(ending.ToLowerInvariant());

    /// <summary>Changes whenever other content is opened.</summary>
    public static int Version { get; private set; }

    internal static ContentFiles Files => files ??= new ContentFiles(AppFiles.ContentFolder, CompiledFile);

    /// <summary>Where the build puts the compiled texts.</summary>
    public static string CompiledFile => Path.Combine(ContentPacker.CompiledFolder(AppFiles.ContentFolder), ContentPacker.TextsFile);

    /// <summary>Returns the asset at a path, or null without logging. For a component class, returns that component of the template at the path.</summary>
    public static T? Load<T>(string path) where T : class => (T?)(object?)Find(typeof(T), path, out _);

    /// <summary>All assets of a class in a folder and below it, by path.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class =>
        LoadAll(typeof(T), folder).ConvertAll(static asset => (T)(object)asset);

    /// <summary>Returns a new texture with a picture at the size that its atlas stores, or null. The caller destroys it.</summary>
    public static Texture? CopyFromAtlas(string path) =>
        Files.At(path)?.Find(Picture.IsPicture) is { } file && PictureFolders.Current.OpenCurrent(file) is { } atlas && atlas.Find(file) is { } entry
            ? TextureLoader.Make(entry.Info.Name, entry.Info.Size, () => atlas.ReadWhole(entry))
            : null;

    /// <summary>Loads in a later frame.</summary>
    public static ContentOperation<T> LoadAsync<T>(string path) where T : class =>
        ContentOperation<T>.Later(() => Load<T>(path) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} '{path}'."));

    /// <summary>Makes an asset in code; it is created and enabled inside the call.</summary>
    public static T Create<T>() where T : DataAsset => (T)Create(typeof(T));

    /// <summary>Makes an asset in code; it is created and enabled inside the call.</summary>
    public static DataAsset Create(Type type)
    {
        var asset = (DataAsset)StoredType.Of(type).New();
        asset.ObjectName = type.Name;
        asset.RunCreated();
        return asset;
    }

    /// <summary>Destroys an asset now. References to it become null, and the next load creates it again.</summary>
    public static void Release(EngineObject? asset)
    {
        if (asset == null)
            return;
        EngineObject.DestroyNow(asset);
        Forget(asset);
    }

    /// <summary>Forgets all assets that nothing refers to any more.</summary>
    public static void ReleaseUnused()
    {
        var weak = new List<((string, Type?) Key, string? Path, WeakReference Asset)>();
        foreach (var (key, asset) in loaded)
            if (asset != null)
                weak.Add((key, paths.GetValueOrDefault(asset), new WeakReference(asset)));
        loaded.Clear();
        paths.Clear();
        GC.Collect();
        foreach (var (key, path, reference) in weak)
            if (reference.Target is EngineObject asset && EngineObject.IsAlive(asset))
            {
                loaded[key] = asset;
                if (path != null)
                    paths[asset] = path;
            }
    }

    /// <summary>The path by which the asset is loaded; null for one made in code.</summary>
    public static string? PathOf(EngineObject asset) => paths.GetValueOrDefault(asset);

    internal static void Forget(EngineObject asset)
    {
        lent.Remove(asset);
        // Assets made in code have no path.
        if (!paths.Remove(asset, out var path))
            return;
        // An asset is nearly always stored under its own path.
        if (loaded.TryGetValue((path, null), out var there) && ReferenceEquals(there, asset))
        {
            loaded.Remove((path, null));
            return;
        }
        foreach (var (key, known) in loaded)
            if (ReferenceEquals(known, asset))
            {
                loaded.Remove(key);
                return;
            }
    }

    /// <summary>Returns all assets of a class in and below a folder, ordered by path. A remote folder is searched only when it is named itself.</summary>
    public static List<object> LoadAll(Type type, string folder)
    {
        var found = new List<object>();
        var prefix = Plain(folder);
        if (prefix.Length > 0)
            prefix += "/";
        foreach (var path in Files.All)
            if (path.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) && MayBe(type, path) && !ContentStore.IsRemote(path, prefix)
                && OpenFile(path, LoaderOf(type)) is { } asset && As(type, asset) is { } fitting)
                found.Add(fitting);
        return found;
    }

    /// <summary>The texts of all assets of a class, as designers wrote them. Nothing is loaded.</summary>
    public static List<DataNode> WrittenTexts(Type type) => Files.All.FindAll(file => IsText(file) && MayBe(type, file)).ConvertAll(static file => Files.Tree(file)!);

    /// <summary>The text at a path, or with `folder/*` all below a folder, as designers wrote them.</summary>
    public static List<DataNode> WrittenTexts(string path)
    {
        var texts = new List<DataNode>();
        foreach (var file in FilesAt(path))
            if (IsText(file) && Files.Tree(file) is { } tree)
                texts.Add(tree);
        return texts;
    }

    /// <summary>Builds a template from nodes that code has put together. Mistakes are reported as for a file.</summary>
    public static SceneObject BuildTemplate(DataNode node)
    {
        LoadPass.Enter();
        try
        {
            return TemplateBuilder.BuildInPlace(node);
        }
        finally
        {
            LoadPass.Leave();
        }
    }

    /// <summary>Finds the asset for a field of that type. Returns null and the reason when there is none.</summary>
    internal static object? Find(Type type, string path, out string problem)
    {
        problem = "";
        path = Plain(path);
        var asset = FindAt(type, path);
        if (asset == null && HomeOf(type) is { } home)
            asset = FindAt(type, $"{home.Path}/{path}");
        if (!EngineObject.IsAlive(asset))
        {
            problem = $"there is no asset '{path}'";
            return null;
        }
        var found = As(type, asset!);
        lent.Remove(asset!);
        if (found == null)
            problem = $"'{path}' is a {asset!.GetType().Name}, not a {type.Name}";
        return found;
    }

    /// <summary>Whether a file has that path without its extension.</summary>
    internal static bool Exists(string path) => Files.At(path) != null;

    /// <summary>The nearest existing paths, for a message.</summary>
    internal static string Hint(string path) => NearestNames.Hint(path, Files.PathsWithoutEnding);

    /// <summary>Returns the files at a path: one file, or for `folder/*` all files below the folder.</summary>
    internal static List<string> FilesAt(string path)
    {
        path = Plain(path);
        if (path.EndsWith("/*", StringComparison.Ordinal))
        {
            var folder = path[..^1];
            return Files.All.FindAll(file => file.StartsWith(folder, StringComparison.OrdinalIgnoreCase));
        }
        return Files.Exactly(path) is { } exact ? [exact] : [.. Files.At(path) ?? []];
    }

    /// <summary>Loads all designer texts, so that every mistake in them is reported.</summary>
    internal static List<(string, EngineObject)> LoadEverything()
    {
        var all = new List<(string, EngineObject)>();
        foreach (var file in Files.All)
            if (IsText(file) && Files.Exactly(WithoutEnding(file)) == null && OpenFile(file, null) is { } asset && asset != null)
                all.Add((file, asset));
        return all;
    }

    /// <summary>Returns the class of the asset in a file without loading it.</summary>
    internal static Type? ClassOf(string file)
    {
        if (IsText(file))
            return Files.ClassOfText(file);
        return byEnding.Value.GetValueOrDefault(Path.GetExtension(file).ToLowerInvariant());
    }

    /// <summary>Loads an asset for an operation that releases it later. The asset is unloaded then unless something else uses it.</summary>
    internal static object? Lend(Type type, string file)
    {
        bool isNew = !loaded.ContainsKey((file, null)) && !loaded.ContainsKey((file, (LoaderOf(type) ?? DefaultLoader(file))?.Loader));
        int lentBefore = lent.Count;
        var found = MayBe(type, file) ? Find(type, file, out _) : null;
        // Find removes it from the list as used elsewhere, but another operation does not count as such a use. A component stays with its template.
        // A packed sprite belongs to its atlas, and could not be loaded again once it is destroyed.
        if ((isNew || lent.Count < lentBefore) && found is EngineObject asset and not (SceneComponent or Sprite { IsPacked: true }))
            lent.Add(asset);
        return found;
    }

    internal static bool IsLent(EngineObject asset) => lent.Contains(asset);

    /// <summary>Returns the designer text at a path, or null.</summary>
    internal static string? TextAt(string path)
    {
        path = Plain(path);
        return Files.At(path)?.Find(IsText) ?? (IsText(path) ? Files.Exactly(path) : null);
    }

    /// <summary>The content of a designer text, or of one asset that it holds under a name.</summary>
    internal static DataNode? TreeAt(string path)
    {
        if (TextAt(path) is { } file)
            return Files.Tree(file);
        int slash = path.LastIndexOf('/');
        if (slash < 0 || TextAt(path[..slash]) is not { } owner || Files.Tree(owner) is not { } tree)
            return null;
        foreach (var entry in tree.Entries)
            if (entry.Value.Kind == DataKind.Map && entry.Value.Find(path[(slash + 1)..]) is { } row)
                return row;
        return null;
    }

    /// <summary>Registers an asset before its fields are filled, so that circular references can be resolved.</summary>
    internal static void Publish(string path, EngineObject asset)
    {
        loaded[(path, null)] = asset;
        paths[asset] = WithoutEnding(path);
    }

    static EngineObject? FindAt(Type type, string path)
    {
        var loader = LoaderOf(type);
        if (Files.Exactly(path) is { } exact)
            return OpenFile(exact, loader ?? DefaultLoader(exact));
        var candidates = Files.At(path) ?? Files.At(WithoutEnding(path));
        if (candidates != null)
        {
            foreach (var ending in loader?.Endings ?? [])
                if (candidates.Find(file => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase)) is { } file)
                    return OpenFile(file, loader);
            if (candidates.Find(IsText) is { } text)
                return OpenFile(text, loader);
            return loader == null ? OpenFile(candidates[0], DefaultLoader(candidates[0])) : null;
        }
        // An asset that another file holds under a name: `items/Wheat` of items.yaml.
        int slash = path.LastIndexOf('/');
        if (slash < 0 || Files.At(path[..slash])?.Find(IsText) is not { } owner || OpenFile(owner, null) == null)
            return null;
        return loaded.GetValueOrDefault((WithoutEnding(owner) + path[slash..], null));
    }

    static EngineObject? OpenFile(string file, LoadedByAttribute? loader)
    {
        if (IsText(file))
            loader = null;
        var key = (file, loader?.Loader);
        if (loaded.TryGetValue(key, out var known) && known != null)
            return known;
        if (broken.Contains(key) || (loader == null && !IsText(file)))
            return null;
        LoadPass.Enter();
        try
        {
            var asset = loader == null ? AssetTexts.Load(file, Files.Tree(file)) : ((IAssetLoader)Activator.CreateInstance(loader.Loader, true)!).Load(new AssetFile(Files, file));
            if (asset != null)
            {
                loaded[key] = asset;
                paths[asset] = WithoutEnding(file);
                return asset;
            }
        }
        catch (Exception e)
        {
            DataProblems.Report(new DataProblem(file, 0, 0, $"cannot be loaded: {e.Message}"));
        }
        finally
        {
            LoadPass.Leave();
        }
        // The error is reported once, not at each use.
        broken.Add(key);
        loaded.Remove(key);
        return null;
    }

    /// <summary>The asset itself, or the component of a template that the type asks for.</summary>
    static object? As(Type type, EngineObject asset)
    {
        if (type.IsInstanceOfType(asset))
            return asset;
        object? component = asset is SceneObject template ? template.Get(type) : null;
        return EngineObject.IsAlive(component) ? component : null;
    }

    /// <summary>Returns whether a file can hold such an asset, without loading it.</summary>
    internal static bool MayBe(Type type, string file)
    {
        if (!IsText(file))
            return LoaderOf(type) is { } loader ? IsFor(loader, file) : type == typeof(EngineObject);
        var made = Files.ClassOfText(file);
        return made != null && (type.IsAssignableFrom(made) || (made == typeof(SceneObject) && typeof(SceneComponent).IsAssignableFrom(type)))
            && Files.Exactly(WithoutEnding(file)) == null;
    }

    static LoadedByAttribute? LoaderOf(Type type)
    {
        if (loaders.TryGetValue(type, out var loader))
            return loader;
        for (var at = type; at != null && loader == null; at = at.BaseType)
            loader = at.GetCustomAttribute<LoadedByAttribute>(false);
        return loaders[type] = loader;
    }

    static AssetHomeAttribute? HomeOf(Type type) => homes.TryGetValue(type, out var home) ? home : homes[type] = type.GetCustomAttribute<AssetHomeAttribute>();

    /// <summary>Returns the loader that is used for a file when the field accepts any asset.</summary>
    static LoadedByAttribute? DefaultLoader(string file)
    {
        if (IsText(file))
            return null;
        return ClassOf(file)?.GetCustomAttribute<LoadedByAttribute>(false);
    }

    static bool IsFor(LoadedByAttribute loader, string file) =>
        Array.Exists(loader.Endings, ending => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase));

    static bool IsText(string file) => ContentFiles.IsText(file);

    static string Plain(string path) => path.Replace('\\', '/').Trim('/');

    internal static string WithoutEnding(string path)
    {
        int dot = path.LastIndexOf('.');
        return dot > path.LastIndexOf('/') ? path[..dot] : path;
    }
}
