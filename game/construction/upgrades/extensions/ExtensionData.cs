namespace Vantor.Game;

/// <summary>Names what an extension raises, and by how much.</summary>
public abstract class ExtensionData<TKey> : ISerializable<JsonObject> where TKey : class
{
    /// <summary>The id of the owner's type.</summary>
    public int ID { get; private set; }

    /// <summary>The scene in which the owner stands.</summary>
    public string SceneName { get; private set; }

    /// <summary>Null for data of another scene, which was restored from the save.</summary>
    public IExtension<TKey> Extension { get; private set; }

    public void Init(int id, IExtension<TKey> extension) => (ID, Extension, SceneName) = (id, extension, ExtensionScenes.Active);

    /// <summary>Returns what is extended, or null.</summary>
    public abstract TKey GetKey();

    public abstract double GetCurrentCapacity();

    public abstract double GetIncreaseCapacity(int upgradeIndex);

    /// <summary>A picture of what is extended.</summary>
    public abstract Sprite GetIcon();

    public virtual JsonObject Serialize() => new() { ["id"] = ID, ["scn"] = SceneName };

    public virtual void Deserialize(JsonObject json) => (ID, SceneName) = (json.Get("id", 0), json.Get<string>("scn"));
}
