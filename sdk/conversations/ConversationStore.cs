namespace Vantor.SDK;

/// <summary>The named whole numbers that talks remember. A blank key reads 0 and keeps nothing.</summary>
public class ConversationStore : PlayerStored<ConversationStore>
{
    public new const string NameShort = "CNS", NameFull = "Conversation";

    readonly Dictionary<string, int> dataStore = [];

    /// <summary>Reading adds a missing key with 0.</summary>
    public int GetValue(string key) => AddValue(key, 0);

    /// <summary>Returns the value that is now held.</summary>
    public int SetValue(string key, int newValue) => string.IsNullOrWhiteSpace(key) ? 0 : dataStore[key] = newValue;

    /// <summary>Returns the value that is now held.</summary>
    public int AddValue(string key, int deltaValue) => SetValue(key, dataStore.GetValueOrDefault(key ?? "") + deltaValue);

    public override JsonObject Serialize()
    {
        var json = new JsonObject();
        foreach (var (key, value) in dataStore)
            json[key] = value;
        return json;
    }

    public override void Deserialize(JsonObject data)
    {
        dataStore.Clear();
        foreach (var (key, _) in data ?? [])
            dataStore[key] = data.Get(key, 0);
    }
}
