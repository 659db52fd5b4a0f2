namespace Vantor.Game;

/// <summary>An entity type that has skins. All its entities wear the same one.</summary>
public class SkinOwner(int id) : IGotID, ISerializable<JsonObject>
{
    const int None = -1;

    Skin currentSkin;

    // The saved current skin while this version does not know it. It is written back until the player chooses another.
    int unknownSkin = None;

    public int ID => id;
    public EntityData Data => EntityDatabase.Get(id);
    public List<Skin> Skins { get; } = [];

    /// <summary>Null when the first of its skins is not a default one.</summary>
    public Skin DefaultSkin { get; private set; }

    /// <summary>The skin that it wore before the current one, or null.</summary>
    public Skin LastSkin { get; private set; }

    public Skin CurrentSkin
    {
        get => currentSkin;
        set => (LastSkin, currentSkin, unknownSkin) = (currentSkin, value, None);
    }

    /// <summary>Puts on the last of the default skins with which its list begins.</summary>
    public void Init()
    {
        (LastSkin, unknownSkin) = (null, None);
        for (var i = 0; i < Skins.Count && Skins[i].IsDefault; i++)
            DefaultSkin = currentSkin = Skins[i];
    }

    public JsonObject Serialize()
    {
        var json = new JsonObject { ["cs"] = unknownSkin != None ? unknownSkin : currentSkin?.ID ?? None };
        if (LastSkin != null)
            json["ls"] = LastSkin.ID;
        return json;
    }

    /// <summary>The skins must have been read first, because a locked one is not put on.</summary>
    public void Deserialize(JsonObject _data)
    {
        var worn = _data.Get("cs", None);
        var known = FindSkin(worn);
        (currentSkin, unknownSkin) = (known ?? currentSkin, known == null ? worn : None);
        LastSkin = FindSkin(_data.Get("ls", None)) ?? LastSkin;
        if (currentSkin is not { IsUnlocked: true })
            (currentSkin, LastSkin) = (DefaultSkin, null);
    }

    Skin FindSkin(int skinId) => Skins.Find(skin => skin.ID == skinId);
}
