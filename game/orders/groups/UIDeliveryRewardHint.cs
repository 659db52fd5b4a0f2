namespace Vantor.Game;

/// <summary>Pops up with the things that an order may bring.</summary>
public class UIDeliveryRewardHint : DeliveryPopUp
{
    [Stored] GUIList guiList;

    public void Init(Transform source, IReadOnlyList<ItemData> items)
    {
        Transform.Position = source.Position;
        guiList.Clear();
        if (items is not { Count: > 0 })
            return;
        Show();
        for (var i = 0; i < items.Count; i++)
            guiList.GetItem<ItemPrefab>(i).Init(items[i]);
    }
}
