namespace Vantor.Game;

/// <summary>All kinds of pieces of all merge boards.</summary>
public class ElementDatabase : Database<ElementDatabase, ElementData>
{
    /// <summary>Returns null for an item that is no merge piece.</summary>
    public static ElementData GetElementDataFromItemData(ItemData item) => MergeCache.GetElement(item == null ? -1 : item.ID);
}
