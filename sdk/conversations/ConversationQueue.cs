namespace Vantor.SDK;

/// <summary>Lets only one talk at a time use each class of view. The others wait in line.</summary>
public static class ConversationQueue
{
    static readonly Dictionary<Type, List<Conversation>> queue = [];
    static readonly HashSet<Type> ignoreViews = [typeof(Conversation.EmptyView)];

    static ConversationQueue()
    {
        Player.OnUnload += static _ => Clear();
        Player.OnBeforeLoad += static (_, _) => Clear();
    }

    /// <summary>Talks on that class of view never wait.</summary>
    public static void Ignore(Type viewType) => ignoreViews.Add(viewType);

    public static void Enqueue(Conversation conversation)
    {
        var key = conversation.View.GetType();
        if (!ignoreViews.Contains(key) && queue.GetOrNew(key) is var line && !line.Contains(conversation))
            line.Add(conversation);
    }

    /// <summary>Returns true when the talk may run now.</summary>
    public static bool IsEmpty(Conversation conversation) => LineOf(conversation) is not [var first, ..] || first == conversation;

    /// <summary>Takes the talk out of its line, and begins the next one when it was the first.</summary>
    public static void Dequeue(Conversation conversation)
    {
        var wasFirst = IsEmpty(conversation);
        if (LineOf(conversation) is { } line && line.Remove(conversation) && wasFirst && line.Count > 0)
            line[0].Begin(line[0].View);
    }

    static List<Conversation> LineOf(Conversation conversation) => queue.GetValueOrDefault(conversation.View.GetType());

    static void Clear()
    {
        foreach (var line in queue.Values)
        {
            var dropped = line.ToArray();
            line.Clear();
            Array.ForEach(dropped, static conversation => conversation.Abandon());
        }
    }
}
