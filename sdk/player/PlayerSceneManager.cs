namespace Vantor.SDK;

/// <summary>
/// Switches scenes together with the profile: it saves and unloads the profile, changes the scene, and loads the profile again.
/// It lives in a persistent scene. If it exists, it also loads the first scene and the profile.
/// </summary>
public partial class PlayerSceneManager : SceneComponent
{
    public enum LoadingPhase
    {
        None = 0,
        BeforeSceneLoad = 1,
        SceneLoad = 2,
        ProfileLoad = 3,
        AfterProfileLoad = 4,
        Loaded = 5,
    }

    /// <summary>May return a routine, which is waited for.</summary>
    public delegate IEnumerator LoadBeginDelegate(string sceneName, bool isChangingScene);
    public delegate void LoadEndDelegate(string sceneName);

    /// <summary>A handler may replace the scene to load. The profile is null if it is not known yet.</summary>
    public delegate void OnBeforeLoadDelegate(ref string sceneName, PreloadedProfileData profile);

    public const string SaveKey = "last_scn";

    static Coroutine activeProcess;
    // A coroutine runs to its first yield before its handle is returned.
    static bool isStarting;
    static LoadingPhase _phase;

    [Stored] Awaiter[] awaiters = [];

    [Stored, Description("the first is the main scene")]
    SceneLoadData[] scenes = [];

    [Stored, Description("the next start opens the scene that was left")]
    bool rememberLastRoom;

    SceneLoadData activeSceneData, previousSceneData;

    public static event LoadBeginDelegate OnLoadBegin;
    public static event LoadEndDelegate OnLoadEnd;
    public static event OnBeforeLoadDelegate OnBeforeLoad;

    /// <summary>Raised when the main scene cannot be loaded. The profile then stays unloaded.</summary>
    public static event Action OnLoadFailed;

    public static PlayerSceneManager Instance { get; private set; }

    public static LoadingPhase Phase
    {
        get => _phase;
        private set
        {
            if (_phase == value)
                return;
            _phase = value;
            Log("New loading phase: " + value);
        }
    }

    public static bool IsLoading => isStarting || activeProcess is { IsRunning: true };

    public static SceneLoadData ActiveSceneData => Instance == null ? null : Instance.activeSceneData;
    public static Scene ActiveScene => ActiveSceneData?.Scene ?? default;
    public static SceneLoadData PreviousSceneData => Instance == null ? null : Instance.previousSceneData;
    public static string PreviousScene => PreviousSceneData?.Name;

    public string Main => scenes.Length > 0 ? scenes[0].Name : "";
    public IReadOnlyList<SceneLoadData> Scenes => scenes;

    /// <summary>Loads a scene. While another load is running, that load is returned and this request is dropped.</summary>
    public static Coroutine Load(string sceneName, bool async = true, bool useSceneFromProfile = false, bool isLoadingSavegame = false) =>
        BeginLoad(() => Instance.LoadKnown(sceneName, async, useSceneFromProfile));

    /// <summary>Loads a profile that came from elsewhere, in the scene that it names.</summary>
    public static Coroutine Load(Dictionary<string, string> profileData) =>
        BeginLoad(() => Instance.LoadScene(Instance.Main, true, profileData));

    /// <summary>This also works when there is no manager.</summary>
    public static bool IsMainScene() => IsMainScene(ActiveScene);

    public static bool IsMainScene(Scene scene) => Instance == null || scene.Name == Instance.Main;

    /// <summary>The scene in which the profile was saved, or null.</summary>
    public static string GetProfileScene(Dictionary<string, string> profile) => profile.GetOrDefault(SaveKey);

    public static void Log(string message) => GlobalLog.Send(message, LogSource.Player);

    /// <summary>The scene of that name or address; the main one when there is none.</summary>
    public SceneLoadData GetSceneData(string name) =>
        Array.Find(scenes, scene => scene.Name == name || scene.Address == name) ?? ExList.First(scenes);

    public IEnumerator AwaitBeforeSceneLoad() => Await(static awaiter => awaiter.BeforeSceneLoad());
    public IEnumerator AwaitBeforeProfileLoad() => Await(static awaiter => awaiter.BeforeProfileLoad());
    public IEnumerator AwaitAfterProfileLoad() => Await(static awaiter => awaiter.AfterProfileLoad());

    protected override void WhenCreated()
    {
        Instance = this;
        Phase = LoadingPhase.None;
        activeProcess = null;
    }

    protected override void WhenStarted()
    {
        if (Player.LoadLock())
            return;
        foreach (var scene in scenes)
            scene.Scene = SceneStore.Find(scene.Name);
        Load(Main, async: false, useSceneFromProfile: true, isLoadingSavegame: true);
    }

    protected override void WhenDestroyed() => Instance = null;

    static Coroutine BeginLoad(Func<IEnumerator> load)
    {
        if (IsLoading)
            return activeProcess;
        var manager = Instance;
        var routine = load();
        isStarting = true;
        activeProcess = manager.StartCoroutine(routine);
        isStarting = false;
        return activeProcess;
    }

    IEnumerator LoadKnown(string sceneName, bool async, bool useSceneFromProfile)
    {
        Phase = LoadingPhase.BeforeSceneLoad;
        Dictionary<string, string> profile = null;
        if (useSceneFromProfile && rememberLastRoom && Player.Current.CurrentProfileLoader.Load(loaded => profile = loaded) is { } reading)
            yield return reading;
        yield return LoadScene(sceneName, async, profile);
    }

    IEnumerator LoadScene(string sceneName, bool async, Dictionary<string, string> profile)
    {
        Phase = LoadingPhase.BeforeSceneLoad;
        var stored = GetProfileScene(profile);
        if (stored != null && GetSceneData(stored) != null)
            sceneName = stored;
        Begin(() =>
        {
            OnBeforeLoad?.Invoke(ref sceneName, profile == null ? null : new PreloadedProfileData(stored, profile));
            return null;
        });
        var next = GetSceneData(sceneName);
        if (next == null)
        {
            EngineLog.Error("Unable to find scene with name " + sceneName, this);
            yield break;
        }
        var isThere = next.IsLoaded;
        var isChanging = ActiveScene.IsValid && !isThere;
        foreach (LoadBeginDelegate handler in OnLoadBegin?.GetInvocationList() ?? [])
            if (Begin(() => handler(sceneName, isChanging)) is { } routine)
                yield return routine;
        yield return AwaitBeforeSceneLoad();

        previousSceneData = activeSceneData;
        var player = Player.Current;
        if (player.LoadingPhase != Player.LoadPhase.NotLoaded)
        {
            if (isChanging)
                Player.MarkSceneLeft();
            // The profile is reloaded from storage, so a refused save would lose the player's progress.
            player.TrySave(true);
            player.Unload();
            player.SetEnabled(false);
        }
        Phase = LoadingPhase.SceneLoad;
        if (!isThere)
        {
            if (activeSceneData != null)
            {
                yield return activeSceneData.Unload();
                Log("Done Unloading");
            }
            Log("Start Loading");
            yield return next.Load(async);
            Log("Done Loading");
        }
        if (!next.IsLoaded && next != scenes[0])
        {
            // The old scene is gone already, so the player is taken home.
            (next, sceneName) = (scenes[0], Main);
            yield return next.Load(async);
        }
        if (!next.IsLoaded)
        {
            (activeSceneData, Phase) = (null, LoadingPhase.None);
            OnLoadFailed?.Invoke();
            yield break;
        }
        activeSceneData = next;

        Phase = LoadingPhase.ProfileLoad;
        yield return AwaitBeforeProfileLoad();
        Log("Profile loaded");
        if ((profile == null ? player.Load() : player.Load(profile)) is { } loading)
            yield return loading;
        Log("Profile data loaded");
        if (rememberLastRoom)
            Player.GetLastLoadedProfile()[SaveKey] = ActiveScene.Name;

        Phase = LoadingPhase.AfterProfileLoad;
        yield return AwaitAfterProfileLoad();
        activeProcess = null;
        Begin(() =>
        {
            OnLoadEnd?.Invoke(sceneName);
            return null;
        });
        Phase = LoadingPhase.Loaded;
    }

    IEnumerator Await(Func<Awaiter, IEnumerator> step)
    {
        foreach (var awaiter in awaiters)
            if (Begin(() => step(awaiter)) is { } routine)
                yield return routine;
    }

    /// <summary>Runs a listener's routine separately, so that its failure does not leave the game between two scenes.</summary>
    Coroutine Begin(Func<IEnumerator> listener)
    {
        try
        {
            return listener() is { } routine ? StartCoroutine(routine) : null;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
            return null;
        }
    }

    /// <summary>Actions set by designers that are awaited at three points of each load.</summary>
    public class Awaiter
    {
        public virtual IEnumerator BeforeSceneLoad() => null;
        public virtual IEnumerator BeforeProfileLoad() => null;
        public virtual IEnumerator AfterProfileLoad() => null;
    }
}
