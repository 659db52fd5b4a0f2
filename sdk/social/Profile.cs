namespace Vantor.SDK;

/// <summary>What the server knows of one player: the player's own profile, or that of a friend.</summary>
public class Profile : ISerializable<JsonObject>
{
    public const int LongestName = 24;

    /// <summary>0 means none.</summary>
    public uint Id;
    public string Avatar;
    public SaveInfo[] Saves;
    public string CreateDate, UpdateDate, Lang;
    public ushort GameId;

    /// <summary>Other players choose it, so it is cut to one short line. Never show it as markup.</summary>
    public string Name { get; set => field = OneShortLine(value, LongestName); }

    public Friendship Friendship { get; set; }

    public bool haveSaves => Saves is { Length: > 0 };
    public ushort PalState => Friendship?.state ?? 0;

    /// <summary>Whether the friendship was asked for by the player, and not by this profile.</summary>
    public bool PalOwner => Friendship != null && Friendship.profileInit != Id;

    /// <summary>The level in the last summary that has one, or 0.</summary>
    public int Level
    {
        get
        {
            for (var i = Saves.CountSafe() - 1; i >= 0; i--)
                foreach (var (key, value) in Saves[i]?.Data ?? [])
                    if (key.Trim().ToLowerInvariant() == SaveDataWrapper.LevelKey && int.TryParse(value, out var level))
                        return level;
            return 0;
        }
    }

    /// <summary>The name to show for a profile, which may be null or have none.</summary>
    public static string NameOf(Profile profile) =>
        string.IsNullOrWhiteSpace(profile?.Name) ? NetworkConfig.DefaultUserName?.Text ?? PlayerNetwork.DEFAULT_NAME : profile.Name;

    public static Profile fromDTO(ProfileDTO record) => new()
    {
        Id = record.id,
        Avatar = record.avatar,
        Name = record.name,
        CreateDate = record.createDate,
        UpdateDate = record.updateDate,
        GameId = record.gameId,
        Friendship = Friendship.FromDTO(record.pal),
        Saves = record.saves is [var newest, ..] ? [SaveInfo.fromDTO(newest)] : null,
    };

    public JsonObject Serialize()
    {
        var json = new JsonObject
        {
            ["id"] = Id, ["avatar"] = Avatar, ["gameId"] = GameId, ["name"] = Name, ["create"] = CreateDate, ["update"] = UpdateDate,
        };
        if (Saves != null)
            json["saves"] = new JsonArray(Saves.Select(static save => save.Serialize()));
        if (Friendship != null)
            json["pal"] = Friendship.Serialize();
        return json;
    }

    public void Deserialize(JsonObject json)
    {
        (Id, GameId) = (json.Get<uint>("id"), json.Get<ushort>("gameId"));
        (Avatar, Name) = (json.Get<string>("avatar"), json.Get<string>("name"));
        (CreateDate, UpdateDate) = (json.Get<string>("create"), json.Get<string>("update"));
        Saves = json.Get<JsonArray>("saves")?.Select(Read<SaveInfo>);
        Friendship = json.Get<JsonObject>("pal") is { } pal ? Read<Friendship>(pal) : null;
    }

    /// <summary>Reads a saved record. Anything but a JSON object gives an empty one.</summary>
    internal static T Read<T>(object saved) where T : ISerializable<JsonObject>, new()
    {
        var record = new T();
        if (saved is JsonObject json)
            record.Deserialize(json);
        return record;
    }

    /// <summary>Removes control characters from a text of the server and cuts it to a number of characters.</summary>
    internal static string OneShortLine(string text, int length)
    {
        if (text == null)
            return null;
        var line = new StringBuilder();
        foreach (var rune in text.EnumerateRunes())
        {
            if (line.Length + rune.Utf16SequenceLength > length)
                break;
            if (!Rune.IsControl(rune))
                line.Append(rune.ToString());
        }
        return line.ToString();
    }
}
