namespace Vantor.SDK;

/// <summary>The stored values that talks read and write. A replay never changes the player's store.</summary>
public partial class Conversation
{
    Dictionary<string, int> bufferStore;

    static ConversationStore Store => ConversationStore.Active;

    public int GetValue(string key)
    {
        if (!IsBuffered(key))
            return Store.GetValue(key);
        return bufferStore.TryGetValue(key, out var value) ? value : bufferStore[key] = Store.GetValue(key);
    }

    /// <summary>Returns the value that is now held.</summary>
    public int SetValue(string key, int newValue)
    {
        if (IsBuffered(key))
            return bufferStore[key] = newValue;
        return isReplaying ? Store.GetValue(key) : Store.SetValue(key, newValue);
    }

    /// <summary>Returns the value that is now held.</summary>
    public int AddValue(string key, int deltaValue) => SetValue(key, GetValue(key) + deltaValue);

    bool IsBuffered(string key) => bufferStore != null && !string.IsNullOrWhiteSpace(key);

    void CommitBuffer()
    {
        if (bufferStore == null || view is EmptyView || isReplaying)
            return;
        foreach (var (key, value) in bufferStore)
            Store.SetValue(key, value);
        bufferStore = null;
    }
}
