namespace Vantor.Game;

/// <summary>A window that can put one order forward.</summary>
public interface IUIQuestBoard
{
    void SelectQuest(QuestInfo quest);
}
