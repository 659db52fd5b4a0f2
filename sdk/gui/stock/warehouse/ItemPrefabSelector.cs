namespace Vantor.SDK;

/// <summary>Between Init and DeInit it takes the taps on the warehouse cells of a list, which then open no hints.</summary>
public class ItemPrefabSelector : SceneComponent
{
    [Stored] PooledScrollPanel itemsPanel;

    readonly HashSet<StorageItemPrefab> linked = [];

    public event Action<StorageItemPrefab> OnTap;

    public bool isInitializing { get; private set; }

    public void Init()
    {
        DeInit();
        itemsPanel.OnItemShow += Link;
        itemsPanel.OnItemHide += Unlink;
        // The window fills its list before it reports that it has opened.
        foreach (var cell in itemsPanel.SceneObject.GetAllBelow<StorageItemPrefab>())
            Link(cell);
        isInitializing = true;
    }

    public void DeInit()
    {
        foreach (var cell in linked)
            cell.OnTapCustom -= SelectItem;
        linked.Clear();
        itemsPanel.OnItemShow -= Link;
        itemsPanel.OnItemHide -= Unlink;
        isInitializing = false;
    }

    public void SelectItem(ItemPrefab itemPrefab)
    {
        if (itemPrefab is StorageItemPrefab cell)
            OnTap?.Invoke(cell);
    }

    /// <summary>Picks a good as if its cell had been tapped. The cell must be on screen.</summary>
    public void SelectItem(ItemData itemData) =>
        SelectItem(itemsPanel.SceneObject.GetAllBelow<StorageItemPrefab>().Find(cell => cell.Entry == itemData));

    void Link(IPooledScrollPanelItem item)
    {
        if (item is StorageItemPrefab cell && linked.Add(cell))
            cell.OnTapCustom += SelectItem;
    }

    void Unlink(IPooledScrollPanelItem item)
    {
        if (item is StorageItemPrefab cell && linked.Remove(cell))
            cell.OnTapCustom -= SelectItem;
    }
}
