namespace Vantor.SDK;

/// <summary>One promoted game: what the configuration says of it, and what the player has done about it.</summary>
public class GamePromo(int id) : ISerializable<JsonObject>
{
    const int LongestName = 60;

    /// <summary>The game's application id.</summary>
    public string Bundle;
    public string StoreLink, Name;

    /// <summary>The weight in the random choice.</summary>
    public byte Percent;
    byte _mode;
    public int GameID = id;
    readonly List<LoadedBase> _files = [];
    public bool Installed, Rewarded;

    /// <summary>The game clock's time at which a picture was last picked in this run, or 0.</summary>
    public long LastShownTime;

    /// <summary>Whether the player has tapped the game and has not had its reward yet.</summary>
    public bool Clicked;
    public string LastClickName;
    public PromoType LastClickType;

    public bool CanBeRewarded => !Rewarded && NetworkConfig.CanCheckApp(Bundle);

    /// <summary>Whether a picture of that kind is cached; without a kind, any picture.</summary>
    public bool PromoReady(PromoType? kind = null) => _files.Exists(picture => (kind == null || picture.PromoType == kind) && picture.IsLoaded);

    /// <summary>Picks a cached picture of that kind, and notes the time. Returns null when there is none.</summary>
    public LoadedBase RandomPromo(PromoType kind)
    {
        var chosen = _files.FindAll(picture => picture.PromoType == kind && picture.IsLoaded).GetRandom();
        if (chosen != null)
            LastShownTime = Clocks.time;
        return chosen;
    }

    /// <summary>The pictures that are not cached, the last one first.</summary>
    public List<LoadedBase> NotLoadedPromos()
    {
        var missing = _files.FindAll(static picture => !picture.IsLoaded);
        missing.Reverse();
        return missing;
    }

    public void SetClicked(LoadedBase picture) => (Clicked, LastClickName, LastClickType) = (true, picture.Name, picture.PromoType);

    public void SetRewarded() => (LastClickName, Clicked, Installed, Rewarded) = ("", false, true, true);

    /// <summary>Deletes all pictures and their files.</summary>
    public void Delete()
    {
        _files.ForEach(static picture => picture.Delete());
        _files.Clear();
    }

    public JsonObject Serialize()
    {
        var entry = new JsonObject
        {
            ["bundle"] = Bundle, ["store_link"] = StoreLink, ["name"] = Name, ["percent"] = Percent, ["mode"] = _mode, ["game_id"] = GameID,
            ["installed"] = Installed, ["rewarded"] = Rewarded, ["clicked"] = Clicked,
        };
        if (Clicked)
            (entry["l_name"], entry["l_type"]) = (LastClickName, (int)LastClickType);
        if (_files.Count > 0)
            entry["files"] = SerializeReversed(_files);
        return entry;
    }

    public void Deserialize(JsonObject entry)
    {
        (Bundle, StoreLink) = (entry.Get<string>("bundle"), entry.Get<string>("store_link"));
        Name = Profile.OneShortLine(entry.Get<string>("name"), LongestName);
        (Percent, _mode) = (entry.Get<byte>("percent"), entry.Get<byte>("mode"));
        UpdatePromo(_files, entry.Get<JsonArray>("files"));
        ReadPlayerState(entry);
    }

    /// <summary>Makes the pictures those of the entries. Pictures that are no longer listed lose their files.</summary>
    public static void UpdatePromo(List<LoadedBase> pictures, JsonArray entries)
    {
        if (entries != null)
            pictures.ForEach(static picture => picture.Percent = 0);
        foreach (var element in entries ?? [])
        {
            // The file code becomes part of a path.
            if (element is not JsonObject entry || entry.Get<string>("filecode") is var code && !AppFiles.IsPlainName(code))
                continue;
            var picture = pictures.Find(known => known.Name == code);
            if (picture == null)
                pictures.Add(picture = new LoadedPromo());
            picture.Deserialize(entry);
        }
        foreach (var picture in pictures)
            if (picture.Percent == 0)
                picture.Delete();
        pictures.RemoveAll(picture => entries == null || picture.Percent == 0);
    }

    internal static JsonArray SerializeReversed<T>(List<T> records) where T : ISerializable<JsonObject>
    {
        var array = new JsonArray(records.Count);
        for (var i = records.Count - 1; i >= 0; i--)
            array.Add(records[i].Serialize());
        return array;
    }

    /// <summary>Applies the keys that the entry has.</summary>
    internal void ReadPlayerState(JsonObject entry)
    {
        entry.Get("installed", ref Installed);
        entry.Get("rewarded", ref Rewarded);
        if (!entry.Get("clicked", ref Clicked) || !Clicked)
            return;
        entry.Get("l_name", ref LastClickName);
        entry.Get("l_type", ref LastClickType);
    }
}
