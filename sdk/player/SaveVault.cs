namespace Vantor.SDK;

/// <summary>Keeps copies of the profile from before game updates and loaded copies inside the profile, for player support.</summary>
public class SaveVault : SceneComponent
{
    public static readonly string key = "save_vault";

    static SaveVault instance;

    [Stored, Description("how many copies a load keeps, from 0 to 10")]
    int numberSlots = 3;

    readonly List<Save> vault = [];

    /// <summary>Call it before another profile replaces the stored one, which then goes into the vault of the new one.</summary>
    public static void KeepIn(Dictionary<string, string> profile)
    {
        if (instance == null)
            return;
        if (!Player.TryParse(profile.GetValueOrDefault(PlayerData.NameShort), out var sections))
            sections = [];
        var copies = sections.Get<JsonArray>(key) ?? [];
        copies.Add(new Save(GameVersion.Current).Serialize());
        sections[key] = copies;
        profile[PlayerData.NameShort] = sections.ToJson();
    }

    protected override void WhenCreated()
    {
        instance = this;
        PlayerData.SerializationSubscribe<JsonArray>(key, Serialize, Deserialize);
        Player.OnVersionChanged += OnVersionChanged;
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(key);
        Player.OnVersionChanged -= OnVersionChanged;
        instance = null;
    }

    void OnVersionChanged(Player player, GameVersion previous)
    {
        if (player.IsCurrent)
            vault.Add(new Save(previous));
    }

    JsonArray Serialize(Player player)
    {
        var copies = new JsonArray(vault.Count);
        foreach (var copy in vault)
            copies.Add(copy.Serialize());
        return copies;
    }

    static void Deserialize(Player player, JsonArray copies)
    {
        if (!player.IsCurrent)
            return;
        instance.vault.Clear();
        foreach (var copy in copies ?? [])
            instance.vault.Add(new Save(copy as JsonObject));
        var surplus = instance.vault.Count - instance.numberSlots;
        if (surplus > 0)
            instance.vault.RemoveRange(0, surplus);
    }

    /// <summary>A profile as it was before an update.</summary>
    public class Save
    {
        /// <summary>The version that saved it.</summary>
        public GameVersion gameVersion;

        /// <summary>The version that followed.</summary>
        public GameVersion gameVersionNew;

        /// <summary>The encoded profile.</summary>
        public string data;

        /// <summary>Copies the stored profile, without the copies inside it.</summary>
        public Save(GameVersion previous)
        {
            (gameVersion, gameVersionNew) = (previous, GameVersion.Current);
            data = PlayerPrefs.GetString("data_0", null);
            try
            {
                var profile = PlayerProfile.DecodeProfile(data, null);
                if (!Player.TryParse(profile.GetValueOrDefault(PlayerData.NameShort), out var sections))
                    return;
                sections.Remove(key);
                profile[PlayerData.NameShort] = sections.ToJson();
                data = PlayerProfile.EncodeProfile(profile);
            }
            catch (Exception e)
            {
                EngineLog.Warning($"The copy of the profile before version {gameVersionNew} stays as it was stored: {e.Message}");
            }
        }

        public Save(JsonObject stored)
        {
            gameVersion = ReadVersion(stored, "lv");
            gameVersionNew = ReadVersion(stored, "nv");
            data = stored.Get<string>("sv");
        }

        public JsonObject Serialize() => new() { ["lv"] = gameVersion.ToString(), ["nv"] = gameVersionNew.ToString(), ["sv"] = data };

        public override string ToString() => $"{gameVersion} => {gameVersionNew}: {data,10}";

        // A copy with an unreadable version is kept, because an exception here would stop the whole game from being saved.
        static GameVersion ReadVersion(JsonObject stored, string name)
        {
            var text = stored.Get<string>(name);
            try
            {
                return string.IsNullOrEmpty(text) ? default : new GameVersion(text);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                EngineLog.Warning($"A kept copy of the profile is of no known version: \"{text}\"");
                return default;
            }
        }
    }
}
