namespace Vantor.SDK;

// Which counter shows which item, and how the counters are kept true.
public partial class DropAnimator
{
    const float SettleSeconds = 0.25f;

    public delegate void IndicatorOverrideDelegate(int id, ref ResourceIndicator indicator);

    [Description("the counters of items; every ItemIndicatorLink of the interface is added to these")]
    public IndicatorLink[] Links = [];

    [Description("gets a StorageIndicator for each storage; may be left out")]
    public GUIList StorageIndicatorList;

    [Description("the counter of items that have no other; may be left out")]
    public ResourceIndicator DefaultIndicator;

    // An item's first link is the last of its counters.
    readonly Dictionary<int, ResourceIndicator[]> storageIndicators = [];
    ResourceIndicator[] defaultIndicators = [];
    bool isMapBuilt;

    // The items that have changed since their counters were last compared with the inventory.
    readonly HashSet<int> unsettled = [];
    Coroutine settling;

    /// <summary>A handler may replace the counter that was chosen for an item.</summary>
    public static event IndicatorOverrideDelegate OverrideIndicator;

    /// <summary>The first of the item's counters that is switched on, or else its first. Null when it has none.</summary>
    public ResourceIndicator GetIndicator(int id)
    {
        var indicators = storageIndicators.GetValueOrDefault(id, defaultIndicators);
        var choice = Array.FindLast(indicators, static indicator => indicator != null && indicator.IsActiveAndEnabled);
        if (choice == null && indicators.Length > 0)
            choice = indicators[^1];
        OverrideIndicator?.Invoke(id, ref choice);
        return choice;
    }

    /// <summary>Sets all linked counters to the player's counts.</summary>
    public void RefreshIndicators(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        foreach (var link in Links)
            if (link.Indicator != null)
                link.Indicator.SetValue(player.Items().ItemCount(link.ItemID), true);
        if (DefaultIndicator != null)
            DefaultIndicator.SetValue(0, true);
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent)
            return;
        if (!isMapBuilt)
            BuildMap();
        // Unlike a refresh, this also puts the bars at their values without an animation.
        foreach (var link in Links)
            if (link.Indicator != null)
                link.Indicator.Init(player.Items().ItemCount(link.ItemID));
        if (DefaultIndicator != null)
            DefaultIndicator.Init(0);
    }

    void BuildMap()
    {
        isMapBuilt = true;
        if (GUIManager.Instance != null)
            Links = [.. Links, .. GUIManager.Instance.SceneObject.GetAllBelow<ItemIndicatorLink>(true).ConvertAll(static link => link.ToLink())];
        if (DefaultIndicator != null)
            defaultIndicators = [DefaultIndicator];
        if (StorageIndicatorList != null)
            CreateStorageIndicators();
        foreach (var link in Links)
            storageIndicators.Remove(link.ItemID);
        for (var i = Links.Length - 1; i >= 0; i--)
            storageIndicators[Links[i].ItemID] = [.. storageIndicators.GetValueOrDefault(Links[i].ItemID, []), Links[i].Indicator];
    }

    void CreateStorageIndicators()
    {
        StorageIndicatorList.Clear();
        var storages = PlayerItems.Current.Storages;
        for (var i = 0; i < storages.Length; i++)
        {
            var indicator = StorageIndicatorList.GetItem<StorageIndicator>(i);
            indicator.Init(storages[i].StorageName);
            foreach (var id in storages[i].FilteredItems)
                storageIndicators[id] = [indicator];
        }
    }

    /// <summary>An item's first link gets its value from the effect. The others show it at once.</summary>
    void UpdateFurtherLinks(int id)
    {
        var isFirst = true;
        foreach (var link in Links)
        {
            if (link.ItemID != id)
                continue;
            if (!isFirst && link.Indicator != null)
                link.Indicator.SetValue(PlayerItems.Current.ItemCount(id));
            isFirst = false;
        }
    }

    void OnItemChanged(int id, double count, SceneObject source)
    {
        unsettled.Add(id);
        if (settling is not { IsRunning: true })
            settling = StartCoroutine(SettleCounters());
    }

    /// <summary>Hidden and blocked changes bring no effect that would move their counter, so every change is checked once its effects are over.</summary>
    IEnumerator SettleCounters()
    {
        // This goes on for as long as a window is open, so a round must not allocate.
        var wait = Yield.RealSeconds(SettleSeconds);
        var round = new List<int>();
        while (unsettled.Count > 0)
        {
            yield return wait;
            round.Clear();
            round.AddRange(unsettled);
            foreach (var id in round)
                if (PlayerItems.Current != null && !HasRunningEffect(id) && !MayStillFlyIn(id))
                    Settle(id);
        }
    }

    /// <summary>Reward windows add their items first and let them fly later. The counter must not give the gain away.</summary>
    bool MayStillFlyIn(int id)
    {
        var indicator = GetIndicator(id);
        if (indicator == null || indicator is StorageIndicator || indicator.value >= PlayerItems.Current.ItemCount(id))
            return false;
        return PlayerExperience.PendingRewardEffect(id) > 0 || GUIManager.IsAnyWindowOpened;
    }

    void Settle(int id)
    {
        unsettled.Remove(id);
        foreach (var indicator in storageIndicators.GetValueOrDefault(id, []))
        {
            if (indicator == null)
                continue;
            if (indicator is StorageIndicator storage)
                storage.Refresh();
            else
                indicator.SetValue(PlayerItems.Current.ItemCount(id), true);
        }
    }
}
