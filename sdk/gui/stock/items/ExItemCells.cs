namespace Vantor.SDK;

public static class ExItemCells
{
    /// <summary>Fills a list of item cells, such as `interface/reward-row`, with one cell for each amount.</summary>
    /// <param name="showWithOwnedCount">Shows the amounts as needed, after the counts that the player owns.</param>
    public static void ShowItems(this GUIList list, IEnumerable<IItem> items, bool showWithOwnedCount = false)
    {
        if (list.SceneObject.IsStandIn)
            return;
        list.Clear();
        var index = 0;
        foreach (var item in items ?? [])
            list.GetItem<ItemPrefab>(index++).Init(item, showWithOwnedCount);
    }
}
