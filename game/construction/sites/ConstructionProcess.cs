namespace Vantor.Game;

/// <inheritdoc cref="IConstructionProcess"/>
public abstract class ConstructionProcess<T> : IConstructionProcess, IDisposable where T : class, IConstructionSite
{
    protected readonly T site;

    protected ConstructionProcess(T site)
    {
        this.site = site;
        // As the first handler, it lets all others see the finished site.
        OnComplete += EndConstruction;
    }

    public event Action OnConstructionStarted, OnReadyForComplete, OnComplete, OnClearConstructionData, OnSpeedUp, OnRepair;
    public event Action<List<Item>> OnSpendDepositedItems;

    bool TakesDeposits => !site.UnderConstruction && site.CanBuildMore;

    public void TryDepositItem(Item item, SceneObject sourceObject, string paymentTag) => TryDepositItems([item], sourceObject, paymentTag);

    public void TryDepositItems(List<Item> items, SceneObject sourceObject, string paymentTag)
    {
        if (TakesDeposits)
            Payment.Pay(items, Deposit, null, sourceObject, false, DisplayType.Normal, paymentTag);

        void Deposit()
        {
            items.ForEach(DepositItem);
            StartConstruction();
        }
    }

    public void CheckTime()
    {
        if (!site.UnderConstruction)
            return;
        if (Clocks.time < site.EndTime)
            Delay.CallInQueueLate(CheckTime, site, site.EndTime);
        else
        {
            Delay.RemoveQueue(site);
            SelectCompleteType();
        }
    }

    public virtual bool IsReadyForComplete() => site.UnderConstruction && site.EndTime != 0 && Clocks.time >= site.EndTime;

    public virtual void ConfirmConstructionComplete() => OnComplete?.Invoke();

    public virtual void SpeedUp(bool free)
    {
        if (!site.UnderConstruction)
            return;
        if (free)
            OnSpeedUp?.Invoke();
        else
            Payment.PayToHurry(() => site.EndTime, OnSpeedUp, site.ViewSceneObject, GetPaymentTag());
    }

    /// <summary>The site calls this when it goes.</summary>
    public void Dispose()
    {
        OnComplete -= EndConstruction;
        Delay.RemoveQueue(site);
        ConstructionSites.Remove(site);
    }

    /// <summary>Names the payment for a speed-up in the statistics.</summary>
    protected abstract string GetPaymentTag();

    protected virtual void SelectCompleteType()
    {
        if (site.BuildDuration > 0)
            RaiseReadyForComplete();
        else
            ConfirmConstructionComplete();
    }

    protected virtual void RaiseReadyForComplete() => OnReadyForComplete?.Invoke();

    /// <summary>Does nothing until the whole price is handed in.</summary>
    protected virtual void StartConstruction()
    {
        if (!SpendDepositedItems())
            return;
        ConstructionSites.Remove(site);
        OnConstructionStarted?.Invoke();
        CheckTime();
    }

    protected virtual void EndConstruction()
    {
        Delay.RemoveQueue(site);
        if (!site.Repaired)
            RepairBuilding();
        PlayerItems.Current.AddItems(site.BuildRewards, site.ViewSceneObject, ProcessMethod.NoCheck);
        ConstructionSites.Add(site);
        OnClearConstructionData?.Invoke();
    }

    void RepairBuilding() => OnRepair?.Invoke();

    void DepositItem(Item item)
    {
        if (item.id == -1 || site.Price.Find(entry => entry.id == item.id) is not { } needed)
            return;
        if (site.DepositedItems.Find(entry => entry.id == item.id) is { } deposited)
            deposited.Count = needed.Count;
        else
            site.DepositedItems.Add(new Item(item.id, needed.Count));
    }

    bool SpendDepositedItems()
    {
        if (site.Price == null || site.DepositedItems == null || site.GetMissingItems().Count > 0)
            return false;
        var remaining = site.DepositedItems.ConvertAll(entry => new Item(entry.id, entry.Count - (site.Price.Find(entry.IsSameType)?.Count ?? 0)));
        remaining.RemoveAll(static entry => entry.Count <= 0);
        OnSpendDepositedItems?.Invoke(remaining);
        return true;
    }
}
