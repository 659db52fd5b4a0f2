namespace Vantor.SDK;

/// <summary>One talk. Designers write its `lines` and settings in the row itself, or name a `graph`.</summary>
[AssetHome("databases/conversations")]
public class ConversationData : DatabaseEntry<ConversationDatabase, ConversationData>, IReadFromData
{
    [Stored] Conversation graph;

    public Conversation Graph => graph;

    /// <summary>Returns a copy of the graph for one run.</summary>
    public Conversation Create()
    {
        var copy = graph != null ? (Conversation)graph.Copy() : AssetStore.Create<Conversation>();
        copy.Data = this;
        return copy;
    }

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field)
    {
        reader.ReadStoredFields(this, node.Only(IsOwnField));
        if (node.Only(entry => !IsOwnField(entry)) is { Entries.Count: > 0 } written)
            graph = reader.ReadReference(typeof(Conversation), written, ObjectName) as Conversation;
    }

    bool IsOwnField(DataEntry entry) => StoredFields.Find(GetType(), entry.Key) != null;
}
