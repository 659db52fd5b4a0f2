namespace Vantor.Engine;

/// <summary>
/// Loads content by address or label, in a later frame. A key is a string, a <see cref="ContentLabel"/> or a <see cref="ContentReference"/>; a list
/// of keys selects everything that any of them matches. Content of remote folders is downloaded first, which fails while the server is unreachable.
/// </summary>
public static class ContentStore
{
    static readonly Dictionary<EngineObject, int> holders = [];
    static HashSet<string>? downloaded;

    /// <summary>Whether the server of the remote folders can be reached.</summary>
    public static bool IsServerReachable { get; set; } = true;

    /// <summary>How much is downloaded in a frame.</summary>
    public static int BytesPerFrame { get; set; } = 256 * 1024;

    static ContentCatalogue? Catalogue => AssetStore.Load<ContentCatalogue>("catalogue");
    static string DownloadedFile => Path.Combine(AppFiles.DataFolder, "downloaded.txt");
    static HashSet<string> Downloaded => downloaded ??= File.Exists(DownloadedFile) ? [.. File.ReadAllLines(DownloadedFile)] : [];

    public static ContentOperation Initialize() => new(ContentWork.Start(static _ => Task.FromResult<object?>(Catalogue)));

    /// <summary>Loads the first asset of the class that the key stands for.</summary>
    public static ContentOperation<T> Load<T>(object? key) where T : class => new(ContentWork.Start(async work =>
    {
        var files = FilesOf(key);
        await Fetch(files, work);
        foreach (var file in files)
            if (AssetStore.Lend(typeof(T), file) is T asset)
            {
                Hold(asset);
                return asset;
            }
        throw new KeyNotFoundException($"There is no {typeof(T).Name} for the key '{KeyText(key)}'.");
    }, LetGo));

    /// <summary>Loads all assets of the class that match the keys, and passes each to the callback as it arrives.</summary>
    public static ContentOperation<IList<T>> LoadAll<T>(object? keys, Action<T>? each = null) where T : class => new(ContentWork.Start(async work =>
    {
        var files = FilesOf(keys);
        await Fetch(files, work);
        var assets = new List<T>();
        foreach (var file in files)
            if (AssetStore.Lend(typeof(T), file) is T asset)
            {
                Hold(asset);
                assets.Add(asset);
                each?.Invoke(asset);
            }
        return assets;
    }, static assets =>
    {
        foreach (var asset in (IEnumerable)assets)
            LetGo(asset!);
    }));

    /// <summary>Returns the locations that match the keys, without duplicates.</summary>
    public static ContentOperation<IList<ContentLocation>> Locations(object? keys) => new(ContentWork.Start(_ =>
    {
        IList<ContentLocation> locations = FilesOf(keys).ConvertAll(static file => new ContentLocation(AssetStore.WithoutEnding(file), AssetStore.ClassOf(file) ?? typeof(EngineObject)));
        return Task.FromResult<object?>(locations);
    }));

    /// <summary>Whether the key stands for an asset of that type.</summary>
    public static bool Has(object? key, Type type) => FilesOf(key).Exists(file => AssetStore.MayBe(type, file));

    /// <summary>How many bytes must still be downloaded before the keys can be loaded.</summary>
    public static ContentOperation<long> Size(object? keys) => new(ContentWork.Start(_ =>
    {
        var missing = Missing(FilesOf(keys));
        Reach(missing);
        return Task.FromResult<object?>(SizeOf(missing));
    }));

    /// <summary>Downloads all that the keys need.</summary>
    public static ContentOperation Download(object? keys) => new(ContentWork.Start(async work =>
    {
        await Fetch(FilesOf(keys), work);
        return true;
    }));

    /// <summary>Deletes what was downloaded for the keys. The result is true if there was anything to delete.</summary>
    public static ContentOperation<bool> ClearCache(object? keys) => new(ContentWork.Start(_ =>
    {
        int before = Downloaded.Count;
        Downloaded.ExceptWith(FilesOf(keys));
        SaveDownloaded();
        return Task.FromResult<object?>(Downloaded.Count < before);
    }));

    /// <summary>Loads a template and makes a copy of it below the parent.</summary>
    public static ContentOperation<SceneObject> Clone(object? key, Transform? parent = null) => new(ContentWork.Start(async work =>
    {
        var files = FilesOf(key);
        await Fetch(files, work);
        foreach (var file in files)
            if (AssetStore.Find(typeof(SceneObject), file, out _) is SceneObject template)
                return template.Clone(parent);
        throw new KeyNotFoundException($"There is no template for the key '{KeyText(key)}'.");
    }, static copy => EngineObject.Destroy((SceneObject)copy)));

    /// <summary>Loads a scene by its address.</summary>
    public static ContentOperation<Scene> LoadScene(object? key, bool additive = true, bool activate = true, int priority = 100) => new(ContentWork.Start(async work =>
    {
        var files = FilesOf(key);
        await Fetch(files, work);
        var loading = SceneStore.LoadAsync(files.Count > 0 ? files[0] : KeyText(key), additive);
        loading.Priority = priority;
        loading.ActivateWhenLoaded = activate;
        while (!loading.IsDone)
        {
            work.Progress = loading.Progress;
            await Task.Yield();
        }
        return loading.Scene.IsValid ? loading.Scene : throw new KeyNotFoundException($"There is no scene for the key '{KeyText(key)}'.");
    }));

    /// <summary>Unloads a scene that was loaded by address, and releases its operation.</summary>
    public static SceneOperation UnloadScene(ContentOperation<Scene> loaded)
    {
        var unloading = SceneStore.UnloadAsync(loaded.Result);
        loaded.Release();
        return unloading;
    }

    static void Hold(object asset)
    {
        if (asset is EngineObject held)
            holders[held] = holders.GetValueOrDefault(held) + 1;
    }

    /// <summary>An asset used only by content operations is unloaded when the last of them is released.</summary>
    static void LetGo(object asset)
    {
        if (asset is not EngineObject held || --holders[held] > 0)
            return;
        holders.Remove(held);
        if (AssetStore.IsLent(held))
            AssetStore.Release(held);
    }

    static async Task Fetch(List<string> files, ContentWork work)
    {
        var missing = Missing(files);
        if (missing.Count == 0)
            return;
        long size = SizeOf(missing), done = 0;
        foreach (var file in missing)
        {
            for (long left = SizeOf([file]); left > 0; left -= BytesPerFrame)
            {
                Reach(missing);
                await Task.Yield();
                done += Math.Min(left, BytesPerFrame);
                work.Progress = (float)done / size;
            }
            Downloaded.Add(file);
        }
        SaveDownloaded();
    }

    static void Reach(List<string> missing)
    {
        if (missing.Count > 0 && !IsServerReachable)
            throw new IOException("The content server cannot be reached.");
    }

    static List<string> Missing(List<string> files) => files.FindAll(static file => !Downloaded.Contains(file) && IsRemote(file));

    /// <summary>Whether a file is in a remote folder that does not contain the given folder.</summary>
    internal static bool IsRemote(string file, string from = "")
    {
        foreach (var folder in Catalogue is { } catalogue ? catalogue.remote : [])
        {
            var prefix = folder.TrimEnd('/') + "/";
            if (file.StartsWith(prefix, StringComparison.Ordinal) && !from.StartsWith(prefix, StringComparison.Ordinal))
                return true;
        }
        return false;
    }

    static long SizeOf(List<string> files)
    {
        long size = 0;
        foreach (var file in files)
            size += AssetStore.Files.StampOf(file).Length;
        return size;
    }

    static void SaveDownloaded() => AppFiles.Replace(DownloadedFile, System.Text.Encoding.UTF8.GetBytes(string.Join('\n', Downloaded)));

    static string KeyText(object? key) => key switch
    {
        IContentKey named => KeyText(named.RuntimeKey),
        _ => key?.ToString() ?? "",
    };

    /// <summary>The files that the keys stand for, each once, in order.</summary>
    static List<string> FilesOf(object? keys)
    {
        var found = new List<string>();
        if (keys is IEnumerable list and not string)
            foreach (var key in list)
                Add(KeyText(key));
        else
            Add(KeyText(keys));
        return found;

        void Add(string key)
        {
            if (Catalogue is { } catalogue)
            {
                if (catalogue.labels.TryGetValue(key, out var pieces))
                {
                    foreach (var piece in pieces)
                        AddPath(piece);
                    return;
                }
                key = catalogue.addresses.GetValueOrDefault(key, key);
            }
            // "items[wheat]" is one sprite of the atlas in that folder.
            if (key.EndsWith(']'))
                key = key[..^1].Replace('[', '/');
            AddPath(key);
        }

        void AddPath(string path)
        {
            foreach (var file in AssetStore.FilesAt(path))
                if (!found.Contains(file))
                    found.Add(file);
        }
    }
}
