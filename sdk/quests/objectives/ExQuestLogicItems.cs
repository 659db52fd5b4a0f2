namespace Vantor.SDK;

public static class ExQuestLogicItems
{
    /// <summary>Whether the objective asks for an item that exists.</summary>
    public static bool IsRequestingItem(this QuestLogic objective, out Item item)
    {
        item = objective is IQuestLogicItem { ItemRequested: { } requested } && requested.Data != null ? requested : null;
        return item != null;
    }
}
