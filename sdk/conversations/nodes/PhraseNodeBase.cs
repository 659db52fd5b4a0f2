/*
 * Holds the text arguments and the speakers for its subclasses. They add one input port for each
 * argument, read those ports into phraseArgs in Init, and call Prepare before a phrase is shown,
 * so that its tag, arguments and speaker data are in place.
 */
namespace Vantor.SDK;

/// <summary>What phrase nodes and question nodes share: their speakers and the values for the placeholders of their texts.</summary>
public abstract class PhraseNodeBase : BaseConversationNode
{
    [Description("one entry for each placeholder; the port of the same number fills it")]
    public string[] phraseArgs = [];

    public ConversationSpeaker[] speakers = [];

    public abstract IReadOnlyList<ConversationPhrase> Phrases { get; }

    protected void AddArgumentPorts()
    {
        for (var i = 0; i < phraseArgs.Length; i++)
            AddValuePort<object>(NumberedPort(nameof(phraseArgs), i), PortDirection.Input);
    }

    protected void ReadArguments()
    {
        // Overwrites the entries but keeps their number, which must match the ports added by
        // AddArgumentPorts.
        for (var i = 0; i < phraseArgs.Length; i++)
            phraseArgs[i] = Port(NumberedPort(nameof(phraseArgs), i)).GetInputValueAsString();
    }

    protected void Prepare(ConversationPhrase shown)
    {
        shown.SetTag(Tag);
        shown.SetArgs(phraseArgs);
        speakers.UpdateData(shown);
    }
}
