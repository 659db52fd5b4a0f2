namespace Vantor.SDK;

/// <summary>
/// Stores the profile on the player's machine in three copies: the newest, the one from the start of this run, and the one from the previous run. A
/// damaged copy is skipped at the start.
/// </summary>
public class PlayerProfileLocal : PlayerProfile
{
    public const int SavesCount = 3;

    int loadedCopy;

    public PlayerProfileLocal() => Player.OnLoadFinished += BackupProfile;

    public static bool GotSaves
    {
        get
        {
            for (var i = 0; i < SavesCount; i++)
                if (PlayerPrefs.HasKey(KeyOf(i)))
                    return true;
            return false;
        }
    }

    public override IEnumerator Load(Action<Dictionary<string, string>> onResult)
    {
        var profile = new Dictionary<string, string>();
        for (loadedCopy = 0; loadedCopy < SavesCount && GotSaves; loadedCopy++)
        {
            if (TryLoad(profile, KeyOf(loadedCopy)))
                break;
            EngineLog.Error("Failed to load Profile #" + loadedCopy);
        }
        onResult(profile);
        return null;
    }

    public override IEnumerable<string> ReadOlder(string key)
    {
        var copy = new Dictionary<string, string>();
        for (var i = loadedCopy + 1; i < SavesCount; i++)
            if (TryLoad(copy, KeyOf(i)) && copy.TryGetValue(key, out var text))
                yield return text;
    }

    public override IEnumerator Save(Dictionary<string, string> profile)
    {
        SaveToPrefs(profile, GetPassword(Player.Sole), KeyOf(0));
        PlayerPrefs.Save();
        return null;
    }

    public override IEnumerator Delete()
    {
        // An empty text stays for a new game.
        for (var i = SavesCount - 1; i >= 0; i--)
            PlayerPrefs.SetString(KeyOf(i), "");
        PlayerPrefs.Save();
        return null;
    }

    /// <summary>False when there is no such copy; throws when it cannot be read.</summary>
    public static bool LoadFromPrefs(Dictionary<string, string> profile, string password, string key)
    {
        if (PlayerPrefs.HasKey(key))
            return DecodeProfile(ref profile, PlayerPrefs.GetString(key), password);
        profile.Clear();
        return false;
    }

    public static void SaveToPrefs(Dictionary<string, string> profile, string password, string key) =>
        PlayerPrefs.SetString(key, EncodeProfile(profile, password));

    /// <summary>
    /// Once per run, after the profile has loaded successfully, copies it to a backup that no save of this run overwrites.
    /// </summary>
    void BackupProfile(Player player, bool first)
    {
        if (!first || player != Player)
            return;
        Player.OnLoadFinished -= BackupProfile;
        if (!player.Loaded || !player.IsCurrent)
            return;
        TellOfDamage();
        if (loadedCopy == 0)
        {
            Copy(1, 2);
            Copy(0, 1);
        }
        // The newer copies could not be read. Backing up a bad copy would overwrite a good one.
        for (var i = loadedCopy - 1; i >= 0 && loadedCopy < SavesCount; i--)
            Copy(loadedCopy, i);
        PlayerPrefs.Save();
    }

    void TellOfDamage()
    {
        if (loadedCopy == SavesCount || (Player.IsNewProfile && Preferences.WasDamaged))
            Messages.ShowDialog("save_damaged_title".Localize(), null, "save_damaged_all".Localize(), "");
        else if (loadedCopy > 0)
            Messages.ShowDialog("save_damaged_title".Localize(), null, "save_damaged_older".Localize(), "");
    }

    static string KeyOf(int copy) => "data_" + copy;

    static void Copy(int from, int to)
    {
        if (PlayerPrefs.HasKey(KeyOf(from)))
            PlayerPrefs.SetString(KeyOf(to), PlayerPrefs.GetString(KeyOf(from)));
    }

    static bool TryLoad(Dictionary<string, string> profile, string key)
    {
        try
        {
            if (LoadFromPrefs(profile, GetPassword(Player.Sole), key))
                return true;
        }
        catch (Exception e)
        {
            EngineLog.Error("Err " + e.Message);
            // It is kept, because another version of the game may be able to read it.
            PlayerPrefs.SetString(key + "_unread", PlayerPrefs.GetString(key));
        }
        // The data that was read before the error is not a valid profile.
        profile.Clear();
        return false;
    }
}
