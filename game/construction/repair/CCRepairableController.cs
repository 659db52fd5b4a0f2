namespace Vantor.Game;

/// <summary>Repairs entities that have a <see cref="CCRepairable"/>. The methods ignore all others.</summary>
public static class CCRepairableController
{
    // By the id of the type: the entities that were past Broken when they were created or loaded.
    static readonly Dictionary<int, HashSet<EntityBase>> repairedComponentsDictionary = [];

    public static event Action<EntityBase> OnRepairStart;

    /// <summary>The time has passed and the entity waits for a tap.</summary>
    public static event Action<EntityBase> OnRepairFinished;

    public static event Action<EntityBase> OnRepairComplete;

    public static bool IsRepairable(EntityBase owner) => GetRepairData(owner) != null;
    public static CCRepairable GetRepairData(EntityBase owner) => owner.GetCustomComponent<CCRepairable>();

    /// <summary>An entity without the component is complete.</summary>
    public static CCRepairable.State GetRepairState(EntityBase owner) => GetRepairData(owner)?.GetState() ?? CCRepairable.State.Complete;

    public static HashSet<EntityBase> GetRepairedComponents(int entityId) => repairedComponentsDictionary.GetValueOrDefault(entityId);
    public static int GetRepairedCount(int entityId) => GetRepairedComponents(entityId)?.Count ?? 0;

    public static void MarkAsRepaired(EntityBase owner) => repairedComponentsDictionary.GetOrNew(owner.EntityData.ID).Add(owner);

    public static void UnMarkAsRepaired(EntityBase owner) => GetRepairedComponents(owner.EntityData.ID)?.Remove(owner);

    public static bool CheckConditions(CCRepairable.BuildPrice price) => price.Conditions?.IsUnlocked(false) ?? true;

    public static void CheckState(EntityBase owner)
    {
        var data = GetRepairData(owner);
        switch (GetRepairState(owner))
        {
            case CCRepairable.State.InProgress:
                Delay.CallInQueueLate(() => CheckState(owner), data, data.RepairingFinishTime + 1);
                break;
            case CCRepairable.State.Ready:
                OnRepairFinished?.Invoke(owner);
                break;
            case CCRepairable.State.Broken when data.IsUnlockable && CheckConditions(data.RepairingData):
                if (data.RepairingData.BuildTime < 1)
                    MakeRepaired(owner, data);
                else
                    Delay.Call(() => RepairStart(owner));
                break;
        }
    }

    /// <summary>Offers the repair, or starts it when it is free.</summary>
    public static void RepairStart(EntityBase owner)
    {
        if (WaitingPack(owner) is { } pack && (pack.Conditions?.IsUnlocked(true) ?? true))
            TryRepairStart(owner, pack, GetRepairData(owner));
    }

    public static void TryRepairStart(EntityBase owner, CCRepairable.BuildPrice price, CCRepairable data)
    {
        if (price.StartPrice.Length == 0)
            StartTimer(owner, price);
        else if (!RepairView.TryOpenWindow(owner, data))
            ShowDialog(owner, price, price.StartPrice, () => ConfirmRepair(owner));
    }

    public static void ConfirmRepair(EntityBase owner)
    {
        if (WaitingPack(owner) is { } pack)
            Payment.Pay(pack.StartPrice, () => StartTimer(owner, pack), null, owner.ViewGameObject, pack.PaymentTag);
    }

    public static void StartTimer(EntityBase owner, CCRepairable.BuildPrice price)
    {
        if (GetRepairData(owner) is not { } data)
            return;
        data.UseThisPack(price);
        if (price.BuildTime >= 1)
        {
            data.RepairingFinishTime = Clocks.time + price.BuildTime;
            OnRepairStart?.Invoke(owner);
            CheckState(owner);
            return;
        }

        // The start price is paid, and must not be asked again if the player puts off the finishing price.
        if (price.FinalizePrice.Length > 0)
            RepairSpeedUp(owner);
        RepairComplete(owner);
    }

    /// <summary>Ends the repair, after asking for its finishing price if it has one.</summary>
    public static void RepairComplete(EntityBase owner)
    {
        if (GetRepairData(owner) is not { isRepaired: false, RepairingData: { } pack } data)
            return;
        if (pack.FinalizePrice.Length == 0)
            MakeRepaired(owner, data);
        else
            ShowDialog(owner, pack, pack.FinalizePrice,
                () =>
                {
                    if (!owner.IsDestroyed && !data.isRepaired)
                        Payment.Pay(pack.FinalizePrice, () => MakeRepaired(owner, data), null, owner.ViewGameObject, pack.PaymentTag);
                });
    }

    /// <summary>Repairs the entity now, without condition, price or wait.</summary>
    public static void MakeRepaired(EntityBase owner, CCRepairable data)
    {
        data.isRepaired = true;
        OnRepairComplete?.Invoke(owner);
        owner.StateChange(EntityState.IDLE);
    }

    /// <summary>Ends the wait at no cost.</summary>
    public static void RepairSpeedUp(EntityBase owner)
    {
        if (GetRepairData(owner) is not { } data)
            return;
        data.RepairingFinishTime = Clocks.time - 1;
        CheckState(owner);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => Player.OnBeforeLoad += static (_, _) => repairedComponentsDictionary.Clear();

    /// <summary>The pack of a repair that has not started, or null.</summary>
    static CCRepairable.BuildPrice WaitingPack(EntityBase owner) =>
        GetRepairState(owner) == CCRepairable.State.Broken && !owner.IsDestroyed ? GetRepairData(owner).RepairingData : null;

    static void ShowDialog(EntityBase owner, CCRepairable.BuildPrice pack, Item[] price, Action confirm)
    {
        var work = price == pack.StartPrice ? ConstructionDialogs.TellTime(pack.BuildTime) : "";
        List<GUIController.DialogElement> elements = [GUIController.AddItemsListBuy(work, price, pack.PaymentTag),
            ConstructionDialogs.AddPayButton(owner, price, confirm, () => ShowDialog(owner, pack, price, confirm))];
        if (pack.speaker >= 0)
            elements.Add(GUIController.AddMob(pack.speaker, "happy", pack.speech));
        ConstructionDialogs.Show(owner, owner.name.Localize(), elements);
    }
}
