/*
 * Collects a currency in a box of the current variety, from completed quests, from item gains if
 * the options allow it, and from TryAddCurrency. OnActivated picks a variety if none was restored
 * and subscribes to quests, items and purchases; OnDeactivated undoes this and clears the state.
 * Additions end in AddCurrency, which caps the count at MaxCount and then starts the end timer. A
 * purchase grants the content and ends the offer, while Withdraw takes out a part before the box
 * is full.
 */
namespace Vantor.Game;

/// <summary>An offer that fills up while the player plays, at no cost. Buying it grants its content and the rewards of the marks reached.</summary>
public class MoneyBox : LimitedOffer<MoneyBoxOptions>
{
    /// <summary>
    /// Null until OnActivated picks it or Deserialize restores it, and again after OnDeactivated.
    /// MinCount, MaxCount and Rewards can't be read while it is null.
    /// </summary>
    MoneyBoxVariety currentVariety;
    Moment endTime;

    /// <summary>Raised with the amount, except for the addition that fills the box.</summary>
    public event Action<double> OnRefill;

    public event Action OnFilled, OnReached, OnPurchased;
    public event Action<double> OnWithdrawn;

    /// <summary>Raised for items that have been granted without any effect, so that a handler can show them.</summary>
    public event Action<List<Item>> OnRewarded;

    public int ItemId => Options.ItemId;
    public ItemData ItemData => ItemId < 0 ? null : ItemDatabase.Get(ItemId);
    public double MinCount => currentVariety.MinCount;
    public double MaxCount => currentVariety.MaxCount;
    public List<MoneyBoxReward> Rewards => currentVariety.Rewards;
    public double CurrentCount { get; private set; }
    public int RestartTime => Options.RestartTime;
    public int CooldownTime => Data.Settings.CooldownTime;

    /// <summary>0 until the box is full.</summary>
    public override long EndTime => endTime;

    public string WithdrawalTag => Options.WithdrawalTag;
    public int MinWithdrawal => Options.MinWithdrawal;
    public int MaxWithdrawal => Options.MaxWithdrawal;
    public bool IsFixedWithdrawal => Options.IsFixedWithdrawal;
    public bool IsWithdrawalAllowed => IsActivated() && Options.UseWithdrawal && currentVariety.InitCount < CurrentCount && CurrentCount < MaxCount;
    public bool IsFilled => CurrentCount >= MaxCount;
    public bool IsReached => CurrentCount >= MinCount;
    public IGoodsBundle Bundle => currentVariety?.Bundle;

    public override bool IsAvailable() => GetVariety()?.Bundle != null;

    public override void OnActivated()
    {
        if (currentVariety == null)
            ResetValues();
        // A restored box that was full and whose time has run out ends here, before it subscribes
        // to anything.
        if (Bundle == null || (endTime > 0 && Clocks.time >= endTime))
        {
            Deactivate();
            return;
        }
        if (endTime > 0)
            QueueEnd();
        // Removing the handlers first keeps a repeated activation from doubling them, which would
        // count each gain twice.
        Unsubscribe();
        Tasks.OnGlobalQuestComplete += OnQuestComplete;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdated;
        GoodsController.OnPurchase += OnBundlePurchased;
        base.OnActivated();
    }

    public override void OnDeactivated()
    {
        Delay.RemoveQueue(this);
        (currentVariety, CurrentCount, endTime) = (null, 0, 0);
        Unsubscribe();
        base.OnDeactivated();
    }

    /// <summary>Returns false for another item than the box's, and when the box is full.</summary>
    public bool TryAddCurrency(int itemId, double count)
    {
        // The comparison count > 0 is false for NaN, so its negation turns away NaN as well as
        // zero and negative amounts.
        if (!CanAddCurrency(itemId) || !(count > 0))
            return false;
        AddCurrency(count);
        return true;
    }

    public void Purchase()
    {
        if (IsActivated() && IsReached)
            GoodsController.Purchase(Bundle.GetShopTag());
    }

    public void Withdraw()
    {
        if (!IsWithdrawalAllowed)
            return;
        // The last argument limits the amount to the whole part of what lies above InitCount, so
        // the count can't fall below its start: with InitCount 100 and a count of 130, a drawn 50
        // becomes 30.
        var amount = Math.Min(IsFixedWithdrawal ? MaxWithdrawal : Dice.Range(MinWithdrawal, MaxWithdrawal + 1), (int)(CurrentCount - currentVariety.InitCount));
        CurrentCount -= amount;
        DropReward([new Item(ItemId, amount)]);
        OnWithdrawn.Execute(amount);
    }

    /// <summary>What buying the box would grant now.</summary>
    public List<Item> GetReward(bool includeCurrency)
    {
        List<Item> items = includeCurrency ? [new Item(ItemId, CurrentCount)] : [];
        // The stages add up: with stages at 50 and 100 and a count of 120, the items of both are
        // granted.
        foreach (var stage in Rewards)
            if (stage.StageCount <= CurrentCount)
                Item.AddItemsToListWithoutDuplicates(stage.Items, items);
        return items;
    }

    public override JsonObject Serialize()
    {
        // The count is written in the invariant culture, so the decimal sign of the player's
        // language doesn't get into the save.
        var data = new JsonObject(base.Serialize()) { ["c"] = CurrentCount.ToString(CultureInfo.InvariantCulture), ["t"] = endTime };
        if (currentVariety == null)
            data["sid"] = -1;
        else
            data["vn"] = currentVariety.Name;
        if (Bundle != null)
            data["bid"] = Bundle.GetID();
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        endTime = data.Get<Moment>("t");
        var name = data.Get("vn", "");
        // A saved name that no variety bears gives null, and OnActivated then starts the box
        // afresh.
        currentVariety = string.IsNullOrWhiteSpace(name) ? null : Options.Varieties.FindLast(variety => variety.Name == name);
        CurrentCount = data.GetWithin("c", 0, currentVariety?.MaxCount ?? 0);
    }

    static (double Price, double Count) Sum(IEnumerable<Item> items)
    {
        double price = 0, count = 0;
        foreach (var item in items)
            (price, count) = (price + item.Data.FinalPrice() * item.Count, count + item.Count);
        return (price, count);
    }

    /// <summary>
    /// The last applicable variety wins; if none applies, the first of the list is used.
    /// </summary>
    MoneyBoxVariety GetVariety() => Options.Varieties.FindLast(static variety => variety.IsApplicable) ?? Options.Varieties.First();

    void ResetValues()
    {
        currentVariety = GetVariety();
        (CurrentCount, endTime) = (currentVariety?.InitCount ?? 0, 0);
    }

    void Unsubscribe()
    {
        Tasks.OnGlobalQuestComplete -= OnQuestComplete;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdated;
        GoodsController.OnPurchase -= OnBundlePurchased;
    }

    bool CanAddCurrency(int itemId) => IsActivated() && itemId >= 0 && !IsFilled && itemId == ItemId;

    void AddCurrency(double amount)
    {
        if (amount <= 0)
            return;
        // Rounding up lets small gains count: a multiplier of 0.1 and an amount of 12 add 2.
        var (added, before) = (Math.Ceiling(currentVariety.FillMultiplier * amount), CurrentCount);
        CurrentCount += added;
        // Only the addition that crosses MinCount raises OnReached: with a MinCount of 50, going
        // from 40 to 60 does, and from 60 to 70 doesn't.
        if (before < MinCount && MinCount > 0 && IsReached)
            OnReached.Execute();
        if (!IsFilled)
        {
            OnRefill.Execute(added);
            return;
        }
        (CurrentCount, endTime) = (MaxCount, Clocks.time + RestartTime);
        QueueEnd();
        OnFilled.Execute();
    }

    void OnQuestComplete(Tasks module, QuestInfo quest)
    {
        // A rule for the quest's very owner comes before one for its category, and an ID or
        // category of -1 in a rule matches nothing. Without a rule the quest adds nothing.
        if (IsFilled || quest.Owner == null || (Options.Tasks.Find(task => task.taskId != -1 && task.taskId == quest.OwnerID)
            ?? Options.Tasks.Find(task => task.taskCategory != -1 && task.taskCategory == quest.Owner.Category)) is not { } rule)
            return;
        var (goods, rewards) = (Sum(quest.Tasks), Sum(quest.Rewards));
        AddCurrency(rule.currencyExpression.EvaluateToInt(new("TP", goods.Price), new("TC", goods.Count), new("RP", rewards.Price), new("RC", rewards.Count),
            new("L", Player.Current.level), new("R", Dice.Value)));
    }

    void OnItemsUpdated(int itemId, double change, SceneObject source)
    {
        if (Options.RefillByItemUpdate && CanAddCurrency(itemId))
            AddCurrency(PlayerItems.Gained(change));
    }

    void OnBundlePurchased(IGoodsBundle bundle)
    {
        if (bundle != Bundle)
            return;
        Delay.RemoveQueue(this);
        // The box's own content must not fill it again.
        Unsubscribe();
        // The reward is worked out before Deactivate, as it depends on the count and the variety,
        // which OnDeactivated clears.
        DropReward(GetReward(true));
        OnPurchased.Execute();
        Deactivate();
    }

    void DropReward(List<Item> items)
    {
        PlayerItems.Current.AddItems(items, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        OnRewarded.Execute(items);
    }
}
