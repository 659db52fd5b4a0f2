/*
 * Steps through its phrases: Init rewinds, each Do shows the next phrase, and the Do after the
 * last one completes the node. The talk is told when a phrase is the last one before an end node.
 */
namespace Vantor.SDK;

/// <summary>Shows its phrases, one in each step. A skip passes over it.</summary>
public class ConversationNode : PhraseNodeBase
{
    public ConversationPhrase[] phrases = [];

    int phraseIndex;
    bool isNextEnd;

    public override IReadOnlyList<ConversationPhrase> Phrases => phrases;

    public override void Do()
    {
        if (Owner.IsSkip || phraseIndex >= phrases.Length)
        {
            Complete();
            return;
        }
        var phrase = phrases[phraseIndex++];
        Prepare(phrase);
        // phraseIndex is already raised here: of three phrases, the third gives 3 == 3.
        Owner.Speak(phrase, speakers, isNextEnd && phraseIndex == phrases.Length);
    }

    protected override void Init()
    {
        // Do completes at once during a skip, so nothing needs preparing.
        if (Owner.IsSkip)
            return;
        isNextEnd = new List<Port>(Port(ExitPort).Connections).Exists(static port => port.Node is EndConversationNode);
        phraseIndex = 0;
        ReadArguments();
    }

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        AddArgumentPorts();
    }
}
