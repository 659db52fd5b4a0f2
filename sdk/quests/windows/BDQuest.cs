namespace Vantor.SDK;

/// <summary>An entry of a quest list. Its value is the running quest, or the template of a quest that waits for the player's consent.</summary>
public class BDQuest : BDObject<QuestActionsOrder>
{
    /// <summary>Returned where no entry was made, and a free place among the first quests of a list.</summary>
    public static readonly BDQuest Empty = new();

    /// <summary>The list that made the entry, or null.</summary>
    public UIActiveQuestList Controller { get; init; }

    public BDBool IsPending { get; } = new();

    /// <summary>Entries with a higher priority come first.</summary>
    public int Priority { get; init; }
}
