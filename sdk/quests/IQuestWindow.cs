namespace Vantor.SDK;

/// <summary>The window in which the player claims a quest's reward.</summary>
public interface IQuestWindow
{
    /// <summary>Opens the window if it is closed, and shows that running quest.</summary>
    void Open(QuestActionsOrder _order, bool _skip);
}
