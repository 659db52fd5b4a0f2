namespace Vantor.Engine;

/// <summary>
/// Loads and unloads scenes. A scene is a text in the folder `scenes`, and its children are the root objects. A load that is not additive first
/// destroys all other scenes, except for objects that are kept across scenes.
/// </summary>
public static class SceneStore
{
    const string Folder = "scenes", Samples = "samples/pages";

    static readonly List<(SceneOperation Operation, SceneTree Tree, string File, bool Additive)> loads = [];
    static readonly List<(SceneOperation Operation, SceneTree Tree)> unloads = [];
    static bool isReplacing;

    static SceneStore() => GameLoop.Add(FramePhase.Window, 0, RunFrame);

    /// <summary>Raised after the objects of a scene were enabled, before their first frame. The flag is true for an additive load.</summary>
    public static event Action<Scene, bool>? SceneLoaded;
    public static event Action<Scene>? SceneUnloaded;

    /// <summary>Raised with the previous and the new active scene.</summary>
    public static event Action<Scene, Scene>? ActiveChanged;

    /// <summary>Where new objects without a parent go.</summary>
    public static Scene Active
    {
        get => new(SceneTree.Active);
        set
        {
            if (!value.IsLoaded)
                throw new ArgumentException($"The scene '{value.Name}' is not loaded: it cannot be the active one.");
            SetActive(value.Tree!);
        }
    }

    /// <summary>All scenes that are loaded, in the order of loading.</summary>
    public static List<Scene> Loaded
    {
        get
        {
            var scenes = new List<Scene>();
            foreach (var tree in SceneTree.All)
                if (tree != SceneTree.Kept && tree.IsLoaded)
                    scenes.Add(new Scene(tree));
            return scenes;
        }
    }

    /// <summary>The scene of that name or path, loaded or loading; invalid when there is none.</summary>
    public static Scene Find(string name)
    {
        foreach (var tree in SceneTree.All)
            if (tree != SceneTree.Kept && name.Length > 0 && (tree.Name == name || tree.Path == name))
                return new Scene(tree);
        return default;
    }

    /// <summary>Loads a scene synchronously. If there is no scene of that name, logs it and returns an invalid handle.</summary>
    public static Scene Load(string name, bool additive = false)
    {
        // An object that is being destroyed for another scene requested this load, so it runs after that one.
        if (isReplacing)
            return LoadAsync(name, additive).Scene;
        if (FindFile(name) is not { } file)
            return default;
        var tree = MakeTree(file);
        Enter(tree, file, additive);
        return new Scene(tree);
    }

    /// <summary>Loads a scene in a later frame; its handle is valid at once.</summary>
    public static SceneOperation LoadAsync(string name, bool additive = false)
    {
        if (FindFile(name) is not { } file)
        {
            var failed = new SceneOperation(default);
            failed.End();
            return failed;
        }
        var tree = MakeTree(file);
        var operation = new SceneOperation(new Scene(tree));
        loads.Add((operation, tree, file, additive));
        return operation;
    }

    /// <summary>Disables and destroys all objects of a scene at the start of the next frame.</summary>
    public static SceneOperation UnloadAsync(Scene scene)
    {
        var operation = new SceneOperation(scene);
        if (scene.IsLoaded)
            unloads.Add((operation, scene.Tree!));
        else
            operation.End();
        return operation;
    }

    static void RunFrame()
    {
        while (unloads.Count > 0)
        {
            var (operation, tree) = unloads[0];
            unloads.RemoveAt(0);
            Leave(tree);
            operation.End();
        }
        int next = -1;
        for (int i = 0; i < loads.Count; i++)
        {
            loads[i].Operation.Progress = 0.9f;
            if (loads[i].Operation.ActivateWhenLoaded && (next < 0 || loads[i].Operation.Priority > loads[next].Operation.Priority))
                next = i;
        }
        if (next < 0)
            return;
        // Only one scene is loaded per frame, because each may take long.
        var load = loads[next];
        loads.RemoveAt(next);
        Enter(load.Tree, load.File, load.Additive);
        load.Operation.End();
    }

    static SceneTree MakeTree(string file)
    {
        var scenes = AssetStore.Load<ContentCatalogue>("catalogue") is { } catalogue ? catalogue.scenes : [];
        var path = AssetStore.WithoutEnding(file);
        return new SceneTree(path) { IsLoaded = false, BuildIndex = Array.FindIndex(scenes, scene => path == scene || path == $"{Folder}/{scene}") };
    }

    static void Enter(SceneTree tree, string file, bool additive)
    {
        isReplacing = !additive;
        if (!additive)
            foreach (var old in SceneTree.All.ToArray())
                if (old != tree && old != SceneTree.Kept && old.IsLoaded)
                    Leave(old, tree);
        isReplacing = false;
        tree.IsLoaded = true;
        if (!additive || !SceneTree.Active.IsLoaded)
            SetActive(tree);
        tree.Add(TemplateBuilder.BuildScene(file));
        // The scene's own objects may have loaded another scene in its place.
        if (tree.IsLoaded)
            Tell(() => SceneLoaded?.Invoke(new Scene(tree), additive));
    }

    static void Leave(SceneTree tree, SceneTree? next = null)
    {
        if (!tree.IsLoaded)
            return;
        tree.Unload();
        if (tree == SceneTree.Active && next == null)
            SetActive(SceneTree.All.FindLast(static other => other != SceneTree.Kept && other.IsLoaded) ?? new SceneTree(""));
        Tell(() => SceneUnloaded?.Invoke(new Scene(tree)));
    }

    static void SetActive(SceneTree tree)
    {
        var old = SceneTree.Active;
        if (old == tree)
            return;
        SceneTree.Active = tree;
        Tell(() => ActiveChanged?.Invoke(new Scene(old), new Scene(tree)));
    }

    /// <summary>A handler that throws must not leave the game between two scenes.</summary>
    static void Tell(Action raise)
    {
        try
        {
            raise();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    /// <summary>The text of a scene, by name or path.</summary>
    internal static string? FileOf(string name) => AssetStore.TextAt($"{Folder}/{name}") ?? AssetStore.TextAt($"{Samples}/{name}") ?? AssetStore.TextAt(name);

    static string? FindFile(string name)
    {
        if (App.IsQuitting)
            return null;
        var file = FileOf(name);
        if (file == null)
            EngineLog.Error($"There is no scene '{name}'" + NearestNames.Hint(name, AssetStore.FilesAt(Folder + "/*").ConvertAll(Path.GetFileNameWithoutExtension)!));
        // A broken text is reported when it is read.
        return file != null && AssetStore.Files.Tree(file) != null ? file : null;
    }
}
