/*
 * Translates a quest's requested item into its merge element, giving false, null and 0 when no
 * item is requested or no element matches.
 */
namespace Vantor.Game;

public static class ExQuestLogicElements
{
    /// <summary>Whether the objective asks for a merge piece.</summary>
    public static bool IsRequestingElement(this QuestLogic logic, out ElementData element, out double count)
    {
        element = logic.IsRequestingItem(out var item) ? ElementDatabase.GetElementDataFromItemData(item.Data) : null;
        count = element == null ? 0 : item.Count;
        return element != null;
    }
}
