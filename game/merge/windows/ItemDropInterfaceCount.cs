namespace Vantor.Game;

/// <summary>Announces items that the player gets for the first time, or as a message, with their names and counts. It cannot be tapped away.</summary>
public class ItemDropInterfaceCount : ItemDropInterface
{
    public Text ItemName, ItemCount;
    [Stored] bool showOnNewItems = true;
    [Stored, ItemTagMask, Description("only new items with one of these tags are announced; left out, all")] int newItemTags = -1;

    bool restrictionForClosing;

    public BDNumber Count { get; } = new();

    public override void OnOpen()
    {
        // This timeout must run before the one that closes the window.
        this.CallTimeout(() => restrictionForClosing = false, time);
        base.OnOpen();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemUpdate;
    }

    protected override void WhenDestroyed()
    {
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemUpdate;
        base.WhenDestroyed();
    }

    protected override bool TryClose() => base.TryClose() && !restrictionForClosing;

    protected override QueuedItem Convert(object entry) => base.Convert(entry is IItem item ? new Item(item.Data, item.Count) : entry);

    protected override void FillData(QueuedItem item)
    {
        base.FillData(item);
        var gained = item.Source as IItem;
        if (ItemName != null)
            ItemName.text = gained == null ? "" : item.MainLabel;
        if (ItemCount != null)
            ItemCount.text = gained == null ? "" : item.SubLabel;
        Count.Value = gained?.Count ?? 0;
        restrictionForClosing = true;
    }

    protected virtual void OnItemUpdate(Player player, int id, double count, SceneObject source, DisplayType displayType, bool isFirst)
    {
        var isNew = displayType == DisplayType.Normal && isFirst && showOnNewItems && (newItemTags == -1 || (Item.Get(id).TagMask & newItemTags) != 0);
        if (!player.IsCurrent || count < 0 || !(isNew || displayType == DisplayType.Message))
            return;
        var index = queue.FindIndex(waiting => waiting.Source is IItem item && item.id == id);
        if (index < 0)
            queue.Add(Convert(new Item(id, count)));
        else
            queue[index] = Convert(new Item(id, count + ((IItem)queue[index].Source).Count));
        if (IsOpened && index == 0)
            FillData(queue[0]);
        Show(queue[0]);
    }
}
