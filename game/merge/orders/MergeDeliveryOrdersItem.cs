/*
 * Init ties the row to one order and one view, then Refresh derives the whole display from that
 * order and the player's items. Refresh runs only from Init, so the view calls Init again for a
 * row whose order or pieces have changed. Completing and dropping go back to the view, while swaps
 * go to Tasks.
 */
namespace Vantor.Game;

/// <summary>One order beside the board.</summary>
public class MergeDeliveryOrdersItem : GUIItem, IViewModel
{
    public enum OrderState
    {
        NotReady = 0,
        Ready = 1,
    }

    [Stored] Image taskGiverIcon;
    [Stored, Description("a list of ItemPrefabCustom with the modes NotReady and Ready")] GUIList tasks;
    [Stored, Description("a list of icon cells; may be left out")] GUIList rewards;
    [Stored] Button tryCompleteButton;
    [Stored, Sound, Description("is heard when the order becomes ready")] string notifySound = "";
    [Stored, Description("its modes are NotReady and Ready, in this order")] ModeSwitcher modeSwitcher;
    [Stored, Description("the ad tag of the videos that change what the order asks for")] string adsTagSwapTask = "";
    [Stored, Description("lists the pieces by their level")] bool sortMergeItems;

    MergeDeliveryOrdersView _owner;
    List<QuestTask> _usedItems = [];

    public QuestInfo Quest { get; private set; }
    public BDAction TrySwapTaskItem { get; } = new();
    public BDBool TrySwapTaskItemAwailable { get; } = new();

    /// <summary>Whether the swap is possible, is of use, and has a video right now.</summary>
    public BDBool IsSwapOffered { get; } = new();

    public OrderState Mode
    {
        get => (OrderState)modeSwitcher.Mode;
        set
        {
            // The old mode is compared before it is overwritten, so a row that is refreshed while
            // already Ready stays silent.
            if (value == OrderState.Ready && Mode == OrderState.NotReady)
                Sound.Play(notifySound);
            modeSwitcher.Mode = (int)value;
        }
    }

    public void Init(QuestInfo quest, DeliveryTarget info, MergeDeliveryOrdersView viewOwner)
    {
        if (info != null && taskGiverIcon != null)
            taskGiverIcon.Sprite = info.Image;
        (Quest, _owner) = (quest, viewOwner);
        // Refresh reads Quest, so the order is stored before this point.
        Init();
        Refresh();
    }

    public override void Deinit()
    {
        Quest = null;
        base.Deinit();
    }

    /// <summary>After a video, the order asks for the piece one level below its first one.</summary>
    public void TrySwapFirstTask()
    {
        // A piece at index 3 of its chain becomes one of chain[2], with count 1 whatever the task
        // asked for. Index 0, the lowest piece, and -1, no chain, fail the pattern.
        if (_usedItems is [var first, ..] && MergeTools.FindInChain(first.Data) is (var chain, > 0 and var index))
            Tasks.Current.TryChangeTaskItemWithAds(Quest, first, new Item(chain[index - 1].Item, 1), adsTagSwapTask);
    }

    /// <summary>After a video, the order asks for something else in place of an item.</summary>
    public void TrySwapTask(ItemData item)
    {
        if (Quest != null)
            Tasks.Current.TrySwapTaskWithAds(Quest, [item], adsTagSwapTask);
    }

    /// <summary>Turns the order down for free. Another one comes after the building's wait.</summary>
    public void Drop() => _owner.Drop(Quest);

    protected override void WhenCreated()
    {
        // Quest is read at the click, so a row given another order sends that one.
        tryCompleteButton.Clicks.Add(() => _owner.TryCompleteSelectedDeliveryTask(Quest));
        TrySwapTaskItem.Value = TrySwapFirstTask;
    }

    static int LevelOf(QuestTask task) => MergeTools.FindInChain(task.Data).Index;

    void Refresh()
    {
        // The list is a copy, so sorting leaves the order's own tasks alone. Once sorted, its
        // first entry has the lowest index, and that is the one TrySwapFirstTask changes.
        _usedItems = [.. Quest.Tasks];
        if (sortMergeItems)
            _usedItems.StableSort(static (a, b) => LevelOf(a).CompareTo(LevelOf(b)));
        tasks.Clear(_usedItems.Count, false);
        // One task that cannot be paid makes the order not ready; an order without tasks counts as
        // ready.
        var isReady = true;
        for (var i = 0; i < _usedItems.Count; i++)
        {
            var isDone = Quest.IsComplete || PlayerItems.Current.CanRemoveItem(_usedItems[i]);
            tasks.GetItem<ItemPrefabCustom>(i).Init(_usedItems[i], isDone ? nameof(OrderState.Ready) : nameof(OrderState.NotReady));
            isReady &= isDone;
        }
        TrySwapTaskItemAwailable.Value = _usedItems is [var first, ..] && LevelOf(first) > 0;
        IsSwapOffered.Value = TrySwapTaskItemAwailable.Value && !isReady && AdsVantor.RewardVideoReady(adsTagSwapTask);
        Mode = isReady ? OrderState.Ready : OrderState.NotReady;
        if (rewards != null)
            rewards.ShowRewards(Quest);
    }
}
