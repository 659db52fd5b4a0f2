namespace Vantor.Game;

/// <summary>A part of a window that shows one order.</summary>
public interface IHaveQuest : IUIElement
{
    QuestInfo GetQuestData();
}
