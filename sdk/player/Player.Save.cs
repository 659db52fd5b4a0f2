namespace Vantor.SDK;

/// <summary>Saving the profile: every few minutes, when the game is suspended or resumed, and on request after something important.</summary>
public partial class Player
{
    /// <summary>To refuse a save that is not forced, a handler clears the flag and returns the reason.</summary>
    public delegate string SaveBlocker(ref bool canSave);

    const float autosaveSeconds = 180, soonSeconds = 2;
    const int newSessionSeconds = 181;

    Coroutine autosave;
    long pauseTime;

    static string SceneLeftKey => "left_" + SceneData.GetKey();

    /// <summary>Asked before each save that is not forced.</summary>
    public static event SaveBlocker CanSave;

    /// <summary>The profile is about to be written. Handlers finish what must not be saved half done.</summary>
    public static event Action<Player> OnBeforeSave;

    /// <summary>Raised after the profile was stored.</summary>
    public static event Action<Player> OnSaved;

    /// <summary>Raised with this player's profile after it has been stored.</summary>
    public event Action<Dictionary<string, string>> OnPlayerSaved;

    /// <summary>
    /// Stores the profile, if this is the current player and it was loaded without errors. If writing fails, the player is told, the previous profile
    /// stays, and the exception reaches the caller. A caller that must continue anyway uses <see cref="TrySave"/>.
    /// </summary>
    /// <param name="forced">Ignores the save blockers.</param>
    public void Save(bool forced)
    {
        if (!MayStore() || (!forced && IsBlocked()))
            return;
        if (OnBeforeSave.TryExecute(this) is { } unfinished)
            EngineLog.Error(unfinished);
        if (IsTimeReachedNow(DateChangeHour))
            CountDay();
        if (Active == Current)
            IsDateChanged = IsDateChangedInScene = false;
        LoadedSerializationVersion = LatestSerializationVersion;
        SaveProfileTo(param);
        Moment.ReadFrom(null);
        // This is set before storing, which may fail, so that a day is counted only once.
        LastSaveUpdated = Clocks.DateTimeNow;
        Store();
        if (OnSaved.TryExecute(this) is { } failures)
            EngineLog.Error("error while OnSaved event execute " + failures);
        if (OnPlayerSaved.TryExecute(param) is { } ownFailures)
            EngineLog.Error("error while OnPlayerSaved event execute " + ownFailures);
    }

    /// <summary>The next save records that the present scene is left now. The record is removed when that scene is loaded again.</summary>
    internal static void MarkSceneLeft() => SaveMoment.Write(param, SceneLeftKey);

    /// <summary>Calls <see cref="Save"/> and returns false in place of an exception.</summary>
    public bool TrySave(bool forced)
    {
        try
        {
            Save(forced);
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Error($"The game could not be saved; what was saved before is still there. Is the disk full, or {AppFiles.DataFolder} not writable? {e.Message}");
            return false;
        }
    }

    /// <summary>Stores one component at once. Everything else is written as it was last saved.</summary>
    public void SaveComponent(PlayerStoredBase component)
    {
        if (MayStore() && SaveComponentInternal(param, component, SceneData.GetKey()))
            Store();
    }

    /// <summary>Writes all components and the player's own values into a profile.</summary>
    public void SaveProfileTo(Dictionary<string, string> profile)
    {
        var sceneKey = SceneData.GetKey();
        var systems = new JsonObject();
        foreach (var component in Components)
        {
            SaveComponentInternal(profile, component, sceneKey);
            systems[component.GetNameShort()] = (int)component.GetSerializationSystem;
        }
        profile["lvl"] = Text(level);
        profile["days"] = Text(DaysPlayed);
        profile["time"] = Text(Clocks.totalTimeInGame);
        SaveMoment.Write(profile, "last");
        profile["nick"] = nickName;
        profile["avatar"] = avatar;
        profile["imei"] = IMEI;
        profile["sno"] = Text(sessionNumber);
        profile["ver"] = VersionSaving.ToString();
        profile["sver"] = Text((int)LoadedSerializationVersion);
        profile["smeta"] = systems.ToJson();

        static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Why a save would be refused now; empty when it would not.</summary>
    public static string GetSaveBlockerList()
    {
        var list = "";
        var blockers = CanSave?.GetInvocationList() ?? [];
        for (var i = blockers.Length - 1; i >= 0; i--)
        {
            var canSave = true;
            var reason = ((SaveBlocker)blockers[i])(ref canSave);
            if (!string.IsNullOrEmpty(reason))
                list += $"{(list.Length == 0 ? "Save Blockers: " : "")}\n{reason}";
        }
        return list;
    }

    /// <summary>Removes the stored profile.</summary>
    public void Delete() => Run(CurrentProfileLoader?.Delete());

    /// <summary>Removes everything that the game has stored.</summary>
    public static void DeleteFull()
    {
        PlayerPrefs.DeleteAll();
        PlayerPrefs.Save();
    }

    public void AutosaveBegin()
    {
        if (!IsCurrent)
            return;
        Log("Autosave begin");
        this.StartCoroutine(Autosave(autosaveSeconds), ref autosave);
    }

    /// <summary>Lets the next autosave come soon, but not before what the player has just done has been seen to its end.</summary>
    public void AutosaveSoon()
    {
        if (autosave != null)
            this.StartCoroutine(Autosave(soonSeconds), ref autosave);
    }

    public void AutosaveStop()
    {
        if (!IsCurrent)
            return;
        Log("Autosave stop");
        this.StopCoroutine(ref autosave);
    }

    IEnumerator Autosave(float seconds)
    {
        yield return null;
        for (; ; seconds = autosaveSeconds)
        {
            yield return Yield.RealSeconds(seconds);
            Log("Autosave go");
            TrySave(false);
        }
    }

    void OnPaused(bool isPaused)
    {
        TrySave(false);
        if (!IsCurrent)
            return;
        if (isPaused)
        {
            pauseTime = Clocks.UnixTime;
            AutosaveStop();
            return;
        }
        AutosaveBegin();
        if (pauseTime <= 0 || !Loaded || Clocks.UnixTime - pauseTime < newSessionSeconds)
            return;
        pauseTime = Clocks.UnixTime;
        sessionNumber++;
        OnNewSession?.Invoke(this);
    }

    /// <summary>Only a profile that was loaded completely may replace the stored one.</summary>
    bool MayStore()
    {
        if (!IsCurrent)
            return false;
        if (!Loaded && GotLoadingError)
            EngineLog.Error("Can't save. There were errors during loading:\n" + LastLoadError);
        return Loaded;
    }

    /// <summary>Whether a save that is not forced would be refused now.</summary>
    internal static bool IsBlocked()
    {
        var canSave = true;
        foreach (var blocker in Delegate.EnumerateInvocationList(CanSave))
        {
            try
            {
                blocker(ref canSave);
            }
            catch (Exception e)
            {
                // A blocker that throws must not prevent saving for ever.
                EngineLog.Exception(e);
            }
        }
        return !canSave;
    }

    void CountDay()
    {
        DaysPlayed++;
        if (OnDaysPlayedChanged.TryExecute(this) is { } failures)
            EngineLog.Error("Error while OnDaysPlayedChanged " + failures);
    }

    void Store()
    {
        try
        {
            Run(CurrentProfileLoader.Save(param));
        }
        catch when (!App.IsQuitting)
        {
            Messages.Show("save_failed".Localize(), 5);
            throw;
        }
    }

    void Run(IEnumerator routine)
    {
        if (routine != null)
            StartCoroutine(routine);
    }

    static bool SaveComponentInternal(Dictionary<string, string> profile, PlayerStoredBase component, string sceneKey)
    {
        if (!component.CanSave())
            return false;
        var key = component.GetNameShort();
        try
        {
            Record(profile, key, component.Serialize());
            if (sceneKey != null && component.GetSerializationSystem == PlayerStoredBase.SerializationSystem.MultiScene)
                Record(profile, $"{key}_{sceneKey}", component.SerializeScene());
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Error($"Attention! Serialization error in {component.GetNameFull()} {e.Message}\n{e.StackTrace}");
            return false;
        }
    }

    static void Record(Dictionary<string, string> profile, string key, JsonObject document)
    {
        if (document == null)
        {
            if (profile.ContainsKey(key))
                profile[key] = "";
            return;
        }
        try
        {
            profile[key] = document.ToJson();
        }
        catch (Exception e)
        {
            EngineLog.Error($"Json Serialization error for {key}: {e}");
        }
    }
}
