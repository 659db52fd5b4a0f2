namespace Vantor.SDK;

/// <summary>One phrase or question that a talk has shown.</summary>
public class ConversationHistory(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers)
{
    public ConversationPhrase Phrase => phrase;
    public ConversationSpeaker[] Speakers => speakers;

    /// <summary>Null for a spoken phrase.</summary>
    public ConversationAnswer[] Answers => answers;

    /// <summary>The answer of the step that followed, or -1.</summary>
    public int AnswerIndex { get; set; } = -1;

    /// <summary>True once a step has followed.</summary>
    public bool IsPassed { get; set; }

    public bool IsQuestion => answers is { Length: > 0 };

    /// <summary>The chosen or the default answer. Null for a spoken phrase.</summary>
    public ConversationAnswer Answer => answers == null ? null : answers.Get(AnswerIndex) ?? answers.GetDefault();
}
