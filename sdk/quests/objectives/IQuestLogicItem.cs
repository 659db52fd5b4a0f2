namespace Vantor.SDK;

/// <summary>An objective that asks for an item.</summary>
public interface IQuestLogicItem
{
    Item ItemRequested { get; }
}
