namespace Vantor.SDK;

/// <summary>
/// A player: the level, other game-wide values and the saved components. The first one created is the current player, whose
/// profile is loaded at the start and saved regularly. Other players show the profiles of friends. Most events are raised for
/// any player, so check <see cref="IsCurrent"/> first.
/// </summary>
[UpdateOrder(-900)]
public partial class Player : SceneComponent
{
    /// <summary>The steps of a load, in order; those above AfterLoad count as loaded.</summary>
    public enum LoadPhase
    {
        Preload = 0,
        Unloading = 1,
        NotLoaded = 2,
        BeforeLoad = 3,
        BeforeDeserialize = 4,
        Deserialize = 5,
        Load = 6,
        AfterLoad = 7,
        Success = 8,
        Failed = 9,
    }

    [Stored, Description("from which level on players are asked to log in to social networks")]
    int socialLoginLevel = 5;

    [Description("the level of a new profile")]
    public int LevelDefault = 1;

    [Description("the first load after an update discards profiles below this level")]
    public int ProfiledResetLevel = 4;

    [Description("the template from which further players are created")]
    public SceneObject PlayerTemplate;

    [Stored] TypeSerialized profileLoaderDefault = new(typeof(PlayerProfileLocal));
    [Stored] List<ProfileLoaderOverride> profileLoaderOverrides = [];

    static Player _active;
    LoadPhase _loadingPhase = LoadPhase.NotLoaded;
    PlayerProfile currentProfileLoader;

    /// <summary>The profile was unloaded.</summary>
    public static event Action<Player> OnUnload;

    /// <summary>Raised when another player's profile becomes the one that is shown.</summary>
    public static event Action<Player> OnActiveChanged;

    /// <summary>Delays the load at the start while all handlers return true.</summary>
    public static event Func<bool> OutLockOnStartLoading;

    /// <summary>The player whose game this is.</summary>
    public static Player Current { get; private set; }

    /// <summary>The player whose profile is shown.</summary>
    public static Player Active
    {
        get => _active;
        set
        {
            if (_active == value)
                return;
            _active = value;
            if (OnActiveChanged.TryExecute(value) is { } failures)
                EngineLog.Error("error while OnActiveChanged " + failures);
        }
    }

    /// <summary>True while the game is quitting.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>The parent of all player objects.</summary>
    public static Transform Group { get; private set; }

    /// <summary>The application's part of the password of saved profiles.</summary>
    public static string Sole => General.ZipPassword;

    public static int SocialLoginLevel => Current.socialLoginLevel;
    public static bool SocialLoginAvailable => Current.level >= SocialLoginLevel;

    public bool IsCurrent => this == Current;

    public LoadPhase LoadingPhase
    {
        get => _loadingPhase;
        set
        {
            _loadingPhase = value;
            Log("New loading phase: " + value);
        }
    }

    public bool Loaded => LoadingPhase == LoadPhase.Success;
    public bool IsLoadedSuccessfully => Loaded;

    /// <summary>This is also true when the load failed.</summary>
    public bool IsLoaded => LoadingPhase > LoadPhase.AfterLoad;

    public bool IsUnloading => LoadingPhase == LoadPhase.Unloading;

    /// <summary>The object that loads and stores the profile. Only the current player has one. Throws if its class is missing.</summary>
    public PlayerProfile CurrentProfileLoader
    {
        get
        {
            if (!IsCurrent)
                return null;
            Log("get CurrentProfileLoader");
            return currentProfileLoader ??= MakeProfileLoader();
        }
    }

    /// <summary>Creates an additional player.</summary>
    public static Player Create()
    {
        if (Current == null || Current.PlayerTemplate == null)
        {
            var made = new SceneObject(nameof(Player));
            made.Transform.SetParent(Group, keepWorld: false);
            return made.Add<Player>();
        }
        return Current.PlayerTemplate.Clone(Group).Get<Player>();
    }

    /// <summary>Whether something is delaying the first load.</summary>
    public static bool LoadLock() => OutLockOnStartLoading.Execute(ExGenericDelegates.FuncMode.All);

    public static void Log(string text) => GlobalLog.Send(text, LogSource.Player);

    /// <summary>Unloads the profile. All components reset their state.</summary>
    public void Unload()
    {
        if (LoadingPhase is LoadPhase.Unloading or LoadPhase.NotLoaded)
            return;
        LoadingPhase = LoadPhase.Unloading;
        foreach (var component in Components)
        {
            try
            {
                component.Unload();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, component);
            }
        }
        LoadingPhase = LoadPhase.NotLoaded;
        // An exception here must not prevent the load or the shutdown that follows.
        if (OnUnload.TryExecute(this) is { } failures)
            EngineLog.Error("Error while OnUnload " + failures);
    }

    /// <summary>
    /// Enables or disables the components. Those that work while another player's profile is shown are not disabled.
    /// </summary>
    public void SetEnabled(bool isEnabled)
    {
        Log($"{(isEnabled ? "enable" : "disable")} player {ObjectName}");
        foreach (var component in Components)
        {
            try
            {
                component.SetActivated(isEnabled || component.IsMultiplayer());
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, component);
            }
        }
    }

    /// <summary>Removes a player that is not the current one.</summary>
    public void SelfDestroy()
    {
        if (IsCurrent)
            return;
        SetEnabled(false);
        SceneObject.SetActive(false);
        StopAllCoroutines();
        Destroy(SceneObject);
    }

    /// <summary>Writes what the preferences hold of the level and of each component to the log.</summary>
    public void Print()
    {
        EngineLog.Write("Level:" + PlayerPrefs.GetInt("lvl", LevelDefault).ToString(CultureInfo.InvariantCulture));
        foreach (var component in Components)
            if (component.GetNameShort() is var name && PlayerPrefs.HasKey(name))
                EngineLog.Write($"{name} : {PlayerPrefs.GetString(name)}");
    }

    protected override void WhenCreated()
    {
        VersionSaving = VersionCurrent;
        if (Current == null)
            Current = this;
        if (_active == null)
            _active = this;
        if (Group == null)
            Group = Transform.Parent;
        RebuildComponents();
        Delay.OnPaused += OnPaused;
        Transform.SetParent(Group, keepWorld: false);
    }

    protected override void WhenEnabled() => AutosaveBegin();

    protected override void WhenStarted()
    {
        if (!LoadLock() && IsCurrent && PlayerSceneManager.Instance == null)
            Load();
    }

    protected override void WhenQuitting()
    {
        IsQuitting = true;
        TrySave(false);
        Unload();
    }

    protected override void WhenDestroyed()
    {
        Delay.OnPaused -= OnPaused;
        Unload();
    }

    PlayerProfile MakeProfileLoader()
    {
        Log("search CurrentProfileLoader for " + CurrentBundle.platform);
        var chosen = profileLoaderDefault;
        foreach (var other in profileLoaderOverrides)
            if (other.IsFor(CurrentBundle.platform, CurrentBundle.GetCommonPlatformType()))
            {
                chosen = other.ProfilerLoader;
                break;
            }
        Type type = chosen;
        if (type == null)
            throw new InvalidOperationException(string.IsNullOrEmpty(chosen?.AssemblyQualifiedName)
                ? "ProfileLoader is not specified."
                : "ProfileLoader is missing from assembly: " + chosen.AssemblyQualifiedName);
        var loader = (PlayerProfile)Activator.CreateInstance(type);
        loader.Init(this);
        Log("select CurrentProfileLoader " + type.Name);
        return loader;
    }

    /// <summary>Another loader for some platforms.</summary>
    public class ProfileLoaderOverride
    {
        public List<PlatformType> Platforms = [];
        public TypeSerialized ProfilerLoader = new();

        internal bool IsFor(PlatformType platform, PlatformType device) =>
            Platforms.Contains(platform) || (device == PlatformType.WEB_OTHER && Platforms.Contains(device));
    }
}
