namespace Vantor.SDK;

/// <summary>Shows a talk, and passes the player's choices back through the callbacks.</summary>
public interface IConversationView
{
    /// <param name="skipAction">Null when the talk cannot be skipped.</param>
    void Show(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action nextAction, Action skipAction);

    /// <param name="answerAction">Takes the index of the chosen answer.</param>
    void Show(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answerAction);

    void Hide();
}
