namespace Vantor.SDK;

/// <summary>Loading the profile; <see cref="ProfileLoad"/> has the steps.</summary>
public partial class Player
{
    static readonly Dictionary<string, string> param = [];
    static Dictionary<string, string> loadingParams;
    static TaskCompletionSource _eventTask;

    bool _wasLoaded, isGameLoad;

    /// <summary>
    /// Raised before each load, with the profile that will be loaded or null. The load waits for the returned task, if any. An exception is logged
    /// and does not stop the load.
    /// </summary>
    public static event Func<Player, Dictionary<string, string>, Task> OnPreload;

    /// <summary>
    /// Raised for the steps of a load, one frame apart, with whether it is the player's first load in this run. The saved
    /// components are read between the first two. If a handler throws, the load fails and nothing is saved afterwards.
    /// </summary>
    public static event Action<Player, bool> OnBeforeLoad, OnLoaded, OnAfterLoaded, OnLoadFinished;

    /// <summary>What went wrong in the last load; empty when nothing did.</summary>
    public string LastLoadError { get; private set; } = "";

    public bool GotLoadingError => LastLoadError.Length > 0;

    /// <summary>The profile as it was last loaded or saved: key to text. The next save writes its changes over it.</summary>
    public static Dictionary<string, string> GetLastLoadedProfile() => param;

    /// <summary>The profile that is being loaded, else null.</summary>
    public static Dictionary<string, string> GetCurrentlyLoadingProfile() => loadingParams;

    /// <summary>Loads the stored profile. Returns null for a player without a stored profile.</summary>
    public Coroutine Load() => CurrentProfileLoader is { } loader ? StartCoroutine(LoadStored(loader)) : null;

    /// <summary>Loads the given profile. Null starts a new one.</summary>
    public Coroutine Load(Dictionary<string, string> profile) => StartCoroutine(new ProfileLoad(this, profile).Run());

    /// <summary>Completes when the current player's load has finished.</summary>
    public static Task OnLoadFinishedAsync()
    {
        if (Current != null && Current.IsLoaded)
            return Task.CompletedTask;
        if (_eventTask == null)
        {
            _eventTask = new TaskCompletionSource();
            OnLoadFinished += EndWaiting;
        }
        return _eventTask.Task;
    }

    /// <summary>Whether that is the text of a level that a player can have.</summary>
    internal static bool IsLevel(string text, out int level) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out level) && level > 0 && level <= PlayerExperience.Maxlevel;

    static void EndWaiting(Player player, bool first)
    {
        if (!player.IsCurrent)
            return;
        OnLoadFinished -= EndWaiting;
        _eventTask.SetResult();
        _eventTask = null;
    }

    IEnumerator LoadStored(PlayerProfile loader)
    {
        Dictionary<string, string> profile = null;
        if (loader.Load(loaded => profile = loaded) is { } routine)
            yield return routine;
        yield return new ProfileLoad(this, profile).Run();
    }
}
