namespace Vantor.Game;

/// <summary>
/// Shows opened lootboxes one after another, the newest first, and offers more of those that the album sells. Its view drives the steps
/// through the two callbacks; a step whose callback nothing is bound to follows by itself.
/// </summary>
public class UILootboxReward : LootboxWindow<UILootboxReward.QueueElement>, IViewModel
{
    public enum Mode
    {
        AwaitOpen = 0,
        Opening = 1,
        RewardAnimations = 2,
        CompleteAndGotMore = 3,
        Complete = 4,
    }

    public enum OnOff
    {
        Off = 0,
        On = 1,
        Ads = 2,
        NewPrice = 3,
    }

    public enum LootboxRewardViewType
    {
        FirstShow = 0,
        Opened = 1,
    }

    [Stored, Description("UILootboxRewardItem cells")]
    GUIList itemList;

    [Stored, Description("collected items fly from their cells")]
    protected bool showDropAnimation;

    [Stored, Description("the seconds from the start of the opening to the items")]
    float openingDelay = 1;

    [Stored, Description("it shows only the lootboxes that the album sells, and leaves the others to UILootbox")]
    bool onlyCollectionLootboxes;

    public BDEnum<Mode> WindowMode { get; } = new(Mode.Complete);

    /// <summary>The offer of the lootbox that is shown; null for one that the album does not sell.</summary>
    public BDObject<ICollectionLootbox> Lootbox { get; } = new();

    public BDBool ReRollAvailable { get; } = new();
    public BDAction Callback_AwaitOpen2Opening { get; } = new();
    public BDAction Callback_RewardAnimations2Complete { get; } = new();

    protected bool IsComplete => WindowMode.Value is Mode.Complete or Mode.CompleteAndGotMore;

    /// <summary>Whether this window shows the lootbox when it is opened.</summary>
    public bool Presents(Lootbox lootbox) => !onlyCollectionLootboxes || EntityCollections.FindLootbox(lootbox.ParentId) != null;

    public void Show(QueueElement element, bool inQueue)
    {
        showQueue.Insert(0, element);
        if (IsOpened)
        {
            if (WindowMode.Value == Mode.Complete)
                WindowMode.Value = Mode.CompleteAndGotMore;
        }
        else if (inQueue || !Open())
            OpenWindowQueued();
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ShowNextLootbox();
    }

    public override void OnClose()
    {
        StopAllCoroutines();
        CollectActive();
        if (EntityCollections.Current is var collections && collections != null)
            collections.FlushPendingItems();
        base.OnClose();
    }

    public void CollectAndClose()
    {
        CollectActive();
        Close();
    }

    /// <summary>Swaps the content for a new draw after a video.</summary>
    public void ReRoll()
    {
        if (activeElement is { cLootbox: not null } element)
            LootboxPurchase.ShowVideo(element.cLootbox.AdsReRollTag, () => Redraw(element));
    }

    public virtual void ShowNextLootbox()
    {
        CollectActive();
        if (showQueue.Count == 0)
        {
            Close();
            return;
        }
        StopAllCoroutines();
        activeElement = TakeNext();
        itemList.Clear();
        Callback_AwaitOpen2Opening.Value = null;
        Callback_RewardAnimations2Complete.Value = null;
        WindowMode.Value = Mode.AwaitOpen;
        ReRollAvailable.Value = false;
        // A second box of the same kind must be drawn anew, or it would start open.
        Lootbox.Value = null;
        Lootbox.Value = activeElement.cLootbox;
        if (Callback_AwaitOpen2Opening.IsBound)
            Callback_AwaitOpen2Opening.Value = PlayOpening;
        else
            PlayOpening();
    }

    public virtual void PlayOpening()
    {
        StopAllCoroutines();
        Callback_AwaitOpen2Opening.Value = null;
        WindowMode.Value = Mode.Opening;
        this.CallTimeout(PlayRewards, openingDelay);
    }

    public virtual void PlayRewards()
    {
        if (activeElement == null)
            return;
        StopAllCoroutines();
        WindowMode.Value = Mode.RewardAnimations;
        ShowItems(activeElement.Lootbox.Reward, itemList);
        if (Callback_RewardAnimations2Complete.IsBound)
            Callback_RewardAnimations2Complete.Value = PlayComplete;
        else
            PlayComplete();
    }

    public virtual void PlayComplete()
    {
        StopAllCoroutines();
        Callback_RewardAnimations2Complete.Value = null;
        if (activeElement?.cLootbox is { IsAdsReRoll: true })
            ReRollAvailable.Value = true;
        WindowMode.Value = showQueue.Count == 0 ? Mode.Complete : Mode.CompleteAndGotMore;
    }

    public static void ShowItems(IList<Item> reward, GUIList list)
    {
        list.Clear();
        for (var i = 0; i < reward.Count; i++)
        {
            var cell = list.GetItem<UILootboxRewardItem>(i);
            if (reward[i] is not null)
                cell.Init(reward[i], null);
        }
    }

    protected override bool TryClose()
    {
        if (!IsComplete)
            return false;
        if (showQueue.Count == 0)
            return true;
        ShowNextLootbox();
        return false;
    }

    protected override void OnOpenLootbox(Lootbox lootbox, bool inQueue, bool playDropEffect, Action onCollected)
    {
        if (Presents(lootbox))
            Show(new QueueElement(lootbox, playDropEffect, onCollected), inQueue);
    }

    protected override void PlayGains(QueueElement element)
    {
        if (showDropAnimation)
            element.PlayGains(element.Lootbox.Reward, itemList);
    }

    void Redraw(QueueElement element)
    {
        if (this == null || activeElement != element)
            return;
        PlayerItems.Current.RemoveItems(element.Lootbox.Reward, null, DisplayType.DoNotShow);
        if (!LootboxPurchase.Open(element.Lootbox.ParentId, element.OnCollect))
            return;
        activeElement = TakeNext();
        PlayRewards();
    }

    public class QueueElement(Lootbox lootbox, bool playDropEffect, Action onCollect) : UILootbox.QueueElement(lootbox, playDropEffect, onCollect)
    {
        /// <summary>Null for a lootbox that the album does not sell.</summary>
        public ICollectionLootbox cLootbox { get; } = EntityCollections.FindLootbox(lootbox.ParentId);
    }
}
