namespace Vantor.SDK;

/// <summary>Small helpers for the nodes and data of talks.</summary>
public static class ConversationExtensions
{
    /// <summary>Marks who says the phrase, and gives each speaker its mood.</summary>
    public static void UpdateData(this ConversationSpeaker[] speakers, ConversationPhrase phrase)
    {
        if (speakers == null || phrase == null)
            return;
        foreach (var speaker in speakers)
            if (speaker.Entity != null)
            {
                speaker.IsActive = Array.IndexOf(phrase.ActiveSpeakers, speaker.Entity) >= 0;
                speaker.Animation = phrase.CustomAnimations.GetValueOrDefault(speaker.Entity);
            }
    }

    /// <summary>Returns the first default answer, else the first answer, else null.</summary>
    public static ConversationAnswer GetDefault(this ConversationAnswer[] answers) =>
        Array.Find(answers, static answer => answer.IsDefault) ?? (answers.Length > 0 ? answers[0] : null);

    /// <summary>Returns the first conversation node with that tag, or null.</summary>
    public static BaseConversationNode GetNodeByTag(this IEnumerable<PortNode> nodes, string tag)
    {
        foreach (var node in nodes)
            if (node is BaseConversationNode tagged && tagged.Tag == tag)
                return tagged;
        return null;
    }

    public static bool Contains(this IEnumerable<PortNode> nodes, string tag) => nodes.GetNodeByTag(tag) != null;

    /// <summary>Returns the value that arrives at an input as a text, which is empty when nothing arrives.</summary>
    public static string GetInputValueAsString(this Port port) => ValueConverters.Convert<string>(port?.GetValue()) ?? "";
}
