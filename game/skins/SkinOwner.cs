namespace Vantor.Game;

/// <summary>An entity type that has skins. All its entities wear the same one.</summary>
public class SkinOwner(int id) : IGotID, ISerializable<JsonObject>
{
    Skin currentSkin;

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
        set => (LastSkin, currentSkin) = (currentSkin, value);
    }

    /// <summary>Puts on the last of the default skins with which its list begins.</summary>
    public void Init()
    {
        LastSkin = null;
        for (var i = 0; i < Skins.Count && Skins[i].IsDefault; i++)
            DefaultSkin = currentSkin = Skins[i];
    }

    public JsonObject Serialize()
    {
        var json = new JsonObject { ["cs"] = currentSkin?.ID ?? -1 };
        if (LastSkin != null)
            json["ls"] = LastSkin.ID;
        return json;
    }

    /// <summary>The skins must have been read first, because a locked one is not put on.</summary>
    public void Deserialize(JsonObject _data)
    {
        currentSkin = FindSkin(_data.Get("cs", -1)) ?? currentSkin;
        LastSkin = FindSkin(_data.Get("ls", -1)) ?? LastSkin;
        if (currentSkin is not { IsUnlocked: true })
            (currentSkin, LastSkin) = (DefaultSkin, null);
    }

    Skin FindSkin(int skinId) => Skins.Find(skin => skin.ID == skinId);
}
