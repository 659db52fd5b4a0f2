/*
 * Spans two steps. The first Do shows the question and returns, leaving the node active; the next
 * Do picks the answer, and Complete enters the nodes at that answer's port alone.
 */
namespace Vantor.SDK;

/// <summary>Asks, and in the next step leaves through the port of the chosen or the default answer.</summary>
public class QuestionNode : PhraseNodeBase
{
    public const string AnswerFieldName = "answer";

    public ConversationPhrase phrase = new();
    public ConversationAnswer[] answers = [];

    int answerIndex;
    bool isAsked;

    public override IReadOnlyList<ConversationPhrase> Phrases => [phrase];

    public override void Do()
    {
        if (!isAsked)
        {
            isAsked = true;
            Prepare(phrase);
            Owner.Ask(phrase, answers, speakers);
            return;
        }
        // Of three answers, indexes 0 to 2 count as chosen; -1 or 3 falls back to the default
        // answer.
        answerIndex = Owner.AnswerIndex >= 0 && Owner.AnswerIndex < answers.Length ? Owner.AnswerIndex : Array.LastIndexOf(answers, answers.GetDefault());
        Complete();
    }

    public override void Complete()
    {
        Exit();
        EnterAllNodes(NumberedPort(AnswerFieldName, answerIndex));
    }

    protected override void Init()
    {
        ReadArguments();
        // A talk can come back to this node, and must then ask again.
        isAsked = false;
    }

    protected override void RegisterPorts()
    {
        AddEntrance();
        for (var i = 0; i < answers.Length; i++)
            AddExit(NumberedPort(AnswerFieldName, i));
        AddArgumentPorts();
    }
}
