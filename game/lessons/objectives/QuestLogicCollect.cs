/*
 * Measures a goal for one item by the owned amount, by a counter of changes, or by their sum,
 * depending on QuestKind. OnQuestBegin subscribes to the inventory, and ItemsChanged then updates
 * the counter, reports progress and tests the goal, which OnStart also tests once. For Bring,
 * HandOver takes the items when this quest is claimed.
 */
namespace Vantor.Game;

/// <summary>The objective about an amount of one item: to get it, hold it, bring it or spend it.</summary>
public class QuestLogicCollect : QuestLogic, IQuestLogicItem
{
    public enum Kind
    {
        /// <summary>Only what is gained while the quest runs counts.</summary>
        Collect = 0,

        /// <summary>What the player owns now counts.</summary>
        Store = 1,

        /// <summary>Like <see cref="Store"/>, and the items are taken when the reward is claimed.</summary>
        Bring = 2,

        Spend = 3,

        /// <summary>What the player owns now counts, and so does what was spent while the quest runs.</summary>
        StoreOrCollect = 4,
    }

    public enum ShowType { Default = 0, ShowEntity = 1, ShowEvent = 2, ShowWindow = 3 }

    const string NameBlank = "{2}";

    [Description("Collect counts gains, Store what is owned, Bring also takes it, Spend counts losses, StoreOrCollect what is owned or was spent")]
    public Kind QuestKind;
    public Item Item = new();

    [Description("what Show does; by default it leads to a source of the item")]
    public ShowType showType;

    [Description("the window that ShowWindow opens")]
    public TypeSerialized Window = new();

    /// <summary>
    /// Holds gains for Collect and spending for Spend and StoreOrCollect. GetProgress ignores it
    /// for Store and Bring, and it is not saved for them.
    /// </summary>
    double progress;
    /// <summary>
    /// Kept from the beginning of the quest, so that unsubscribing and the handover reach the same
    /// inventory even if PlayerItems.Current has changed since.
    /// </summary>
    PlayerItems inventory;

    public Item ItemRequested => Item;

    public override string GetSpecificCustomDescription
    {
        get
        {
            string[] defaults = [Item.Count.ToStringShortened(), GetProgress().ToStringShortened(), Item.Name.CapitalLocalize()];
            // The longer list sets the length, so extra args are kept while empty ones fall back
            // to the defaults. With args of "" and a second text, the values are the goal, that
            // text and the item's name.
            var values = new string[Math.Max(defaults.Length, args.Length)];
            for (var i = 0; i < values.Length; i++)
                values[i] = string.IsNullOrEmpty(args.Get(i)) ? defaults.Get(i, "") : args[i].Localize();
            return Language.Get(customDescription, values);
        }
    }

    bool HasOwnCount => QuestKind is not (Kind.Store or Kind.Bring);

    /// <summary>
    /// Spending does not lower a StoreOrCollect goal: with 5 owned and 3 of them spent, 2 + 3 is
    /// still 5.
    /// </summary>
    public double GetProgress() => QuestKind switch
    {
        Kind.Collect or Kind.Spend => progress,
        Kind.StoreOrCollect => PlayerItems.Current.ItemCount(Item.id) + progress,
        _ => PlayerItems.Current.ItemCount(Item.id),
    };

    public override void Show()
    {
        // A missing entity or window fails its guard and nothing is shown. Spend with the default
        // type matches no case either.
        switch (showType)
        {
            case ShowType.ShowEntity when Targets.First() is { } entity && entity != null:
                GameCamera.Instance.ShowObject(entity, null, true, Vector3.Zero, true);
                break;
            case ShowType.ShowEvent:
                GameCamera.Instance.ShowObject(UITargets.First(), null, true, Vector3.Zero, true);
                break;
            case ShowType.ShowWindow when GUIManager.Instance.GetWindow(Window.Type) is { } window && window != null:
                window.Open();
                break;
            case ShowType.Default when QuestKind != Kind.Spend:
                ItemGuide.Show(Item.Data);
                break;
        }
    }

    /// <summary>
    /// Null means that the goal is valid; it needs an item and a count above 0.
    /// </summary>
    public override string GetObjectivesCorrect() => Item.Data != null && Item.Count > 0 ? null : "the goal asks for nothing";

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (HasOwnCount)
            data["p"] = progress;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        // Store and Bring write no "p", so they get 0 here and read the inventory instead.
        progress = Math.Round(_data.Get("p", 0d));
    }

    protected override string Autoname() => $"{QuestKind}: {(Item.Data == null ? "null" : Item.Name)}";

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        if (QuestKind == Kind.Bring)
            QuestManager.OnQuestClaimed += HandOver;
        inventory = PlayerItems.Current;
        inventory.ItemsUpdatedEvent += ItemsChanged;
    }

    protected override void OnQuestEnd()
    {
        // Removing a handler that is not attached does nothing, so the kind needs no check.
        QuestManager.OnQuestClaimed -= HandOver;
        if (inventory != null)
            inventory.ItemsUpdatedEvent -= ItemsChanged;
    }

    /// <summary>
    /// What is already owned can meet the goal with no further change to trigger the test.
    /// </summary>
    protected override void OnStart() => CompleteIfMet();

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        var current = GetProgress();
        var text = Language.Get(GetTextKey(), Item.Count.ToStringShortened(), current.ToStringShortened());
        var itemName = Item.Name.CapitalLocalize();
        // A text that still contains the blank gets the name in its place; any other gets it after
        // a colon.
        text = text.Contains(NameBlank) ? text.Replace(NameBlank, itemName) : $"{text}: {itemName}";
        return new(this, text, ItemGuide.GetHint(Item.Data), Item.Icon, current, Item.Count);
    }

    string GetTextKey()
    {
        // A Collect goal of 1 prefers quest_Collect_one, then quest_Collect. If quest_Collect is
        // missing, QuestCollect is used without looking for the singular.
        var key = $"quest_{QuestKind}";
        if (!Language.Has(key))
            return $"Quest{QuestKind}";
        return Item.Count <= 1 && Language.Has(key + "_one") ? key + "_one" : key;
    }

    void ItemsChanged(int id, double change)
    {
        var counted = QuestKind switch
        {
            Kind.Collect => PlayerItems.Gained(change),
            Kind.Bring => 0,
            _ => PlayerItems.Spent(change),
        };
        // For Collect and Spend a change that counts nothing is skipped. For the other kinds a
        // gain goes on even then, because it raises the owned amount that GetProgress reads.
        if (id != Item.id || (counted == 0 && (change <= 0 || QuestKind is Kind.Collect or Kind.Spend)))
            return;
        progress = Math.Max(0, progress + counted);
        RaiseProgressUpdate();
        CompleteIfMet();
    }

    void CompleteIfMet()
    {
        if (GetProgress() >= Item.Count)
            Complete();
    }

    void HandOver(QuestData claimed, List<Item> rewards)
    {
        // The event also reports claims of other quests; those leave the subscription in place.
        if (OwnerActions == null || claimed != OwnerActions.OwnerQuest)
            return;
        // Unsubscribing before the removal lets one subscription take the items only once.
        QuestManager.OnQuestClaimed -= HandOver;
        inventory.RemoveItem(Item.id, Item.Count);
    }
}
