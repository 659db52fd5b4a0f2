namespace Vantor.Game;

/// <summary>Shows the rewards of delivered orders, a row each. It pays only what videos have added; its owner pays the rewards themselves.</summary>
public class UIDeliveryCollectPanel : SceneComponent
{
    [Stored] GUIList rewardsList;
    [Stored] Button buttonGet;

    Item[][] rewards;

    /// <summary>The player takes the rewards, and there is room for all of them.</summary>
    public event Action OnGetRewards;

    /// <summary>Raised with the number of a row for which a video was watched.</summary>
    public event Action<int> OnBoosted;

    public void Init<T>(List<T>[] lists) where T : class, IItem
    {
        rewards = Array.ConvertAll(lists, static list => list.FindAll(static item => item?.Data != null).ConvertAll(static item => new Item(item.id, item.Count)).ToArray());
        rewardsList.Clear();
        for (var i = 0; i < rewards.Length; i++)
        {
            var row = Row(i);
            row.OnAdsBoost -= OnAdsBoost;
            row.OnAdsBoost += OnAdsBoost;
            row.Init(rewards[i]);
        }
    }

    public void DeInit() => rewards = null;

    /// <summary>Doubles a row for which a video was watched earlier.</summary>
    public void Boost(int row) => Row(row).Boost();

    public void GetReward()
    {
        if (rewards == null)
            return;
        List<Item> total = [], bonus = [];
        for (var i = 0; i < rewards.Length; i++)
        {
            Item.AddItemsToListWithoutDuplicates(rewards[i], total);
            if (Row(i).IsBoosted.Value)
                Item.AddItemsToListWithoutDuplicates(rewards[i], bonus);
        }
        Item.AddItemsToListWithoutDuplicates(bonus, total);
        var inventory = PlayerItems.Current;
        if (!inventory.CanAddItems(total))
        {
            inventory.StorageRequestUpgrade(total);
            return;
        }
        DeInit();
        inventory.AddItems(bonus, SceneObject, ProcessMethod.Reject, DisplayType.Normal);
        OnGetRewards?.Invoke();
    }

    protected override void WhenCreated() => buttonGet.Clicks.Add(GetReward);

    UIDeliveryCollectItem Row(int index) => rewardsList.GetItem<UIDeliveryCollectItem>(index);

    void OnAdsBoost(UIDeliveryCollectItem row) => OnBoosted?.Invoke(row.index);
}
