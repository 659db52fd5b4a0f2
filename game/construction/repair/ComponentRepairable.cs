namespace Vantor.Game;

/// <summary>
/// Repairs ruins: the player pays, waits, and taps again. The methods ignore an entity without <see cref="ComponentRepairableData"/>.
/// </summary>
public class ComponentRepairable : ComponentController<ComponentRepairableSettings, ComponentRepairableData>
{
    public const string paymentTag = "repair";

    /// <summary>When set, at least one handler must return true before any repair is possible.</summary>
    public static Func<EntityBase, bool> OnCanRepair;

    /// <summary>The second argument is the time at which the work ends.</summary>
    public static event Action<EntityBase, long> OnRepairStart;

    /// <summary>The time has passed and the entity waits for a tap.</summary>
    public static event Action<EntityBase> OnRepairFinished;

    /// <summary>Also raised while a repaired entity is loaded, when it has no view yet.</summary>
    public static event Action<EntityBase> OnRepaired;

    public override string NameShort => "Repairable";
    public override string NameFull => "Repairable Data";

    /// <summary>Offers the repair, or starts it when it is free.</summary>
    public static void RepairStart(EntityBase owner)
    {
        if (DataOf(owner) is not { IsBroken: true, RepairingData: { } pack } data || !PackUnlocked(data, true))
            return;
        if (!pack.IsUnderLimit(ComponentRepairableData.GetRepairedCount(owner.EntityData.ID)))
            return;
        if (pack.StartPrice.Length == 0)
            ConfirmRepair(owner, data);
        else if (!RepairView.TryOpenWindow(owner, data))
            ShowDialog(owner, pack, pack.StartPrice, () => TryRepairStart(owner, pack.StartPrice, data));
    }

    public static void ConfirmRepair(EntityBase owner, ComponentRepairableData data) => TryRepairStart(owner, data.RepairingData.StartPrice, data);

    public static void TryRepairStart(EntityBase owner, Item[] price, ComponentRepairableData data)
    {
        if (!owner.IsDestroyed && data.IsBroken)
            Payment.Pay(price, () => StartTimer(owner, data), null, owner.ViewGameObject, paymentTag);
    }

    public static void StartTimer(EntityBase owner, ComponentRepairableData data)
    {
        var pack = data.RepairingData;
        if (pack.time < 1)
        {
            // The start price is paid, and must not be asked again if the player puts off the finishing price.
            if (pack.FinalizePrice.Length > 0)
            {
                data.RepairingFinishTime = Clocks.time - 1;
                RepairTimeout(owner);
            }
            RepairComplete(owner);
            return;
        }
        data.RepairingFinishTime = Clocks.time + pack.time;
        OnRepairStart?.Invoke(owner, data.RepairingFinishTime);
        CheckState(owner);
    }

    /// <summary>Ends the repair, after asking for its finishing price if it has one.</summary>
    public static void RepairComplete(EntityBase owner)
    {
        if (DataOf(owner) is not { IsRepaired: false, RepairingData: { } pack } data)
            return;
        if (pack.FinalizePrice.Length == 0)
            MakeRepaired(owner);
        else
            ShowDialog(owner, pack, pack.FinalizePrice, () => TryRepairComplete(owner, pack.FinalizePrice, data));
    }

    public static void TryRepairComplete(EntityBase owner, Item[] price, ComponentRepairableData data)
    {
        if (!owner.IsDestroyed && !data.IsRepaired)
            Payment.Pay(price, () => MakeRepaired(owner), null, owner.ViewGameObject, paymentTag);
    }

    /// <summary>Repairs the entity now, without condition, price or wait.</summary>
    public static void MakeRepaired(EntityBase owner)
    {
        if (DataOf(owner) is not { IsRepaired: false } data)
            return;
        data.IsRepaired = true;
        if (data.hiddenBeforeUnlocked)
            data.ChangeVisibility(true);

        // A state change also lets the views of a producer refresh.
        owner.StateChange(owner.CurrentEntityState == EntityState.BROKEN ? EntityState.IDLE : owner.CurrentEntityState);
        CallRepairEvent(owner);
    }

    public static void CheckState(EntityBase owner)
    {
        if (DataOf(owner) is not { IsRepaired: false } data)
            return;
        if (data.IsRepairTimeout)
            RepairTimeout(owner);
        else if (data.IsRepairing)
            Delay.CallInQueueLate(() => CheckState(owner), data, data.RepairingFinishTime + 1);
        else if (!data.IsUnlockable)
        {
            if (data.hiddenBeforeUnlocked)
                data.ChangeVisibility(PackUnlocked(data, false));
        }
        else if (PackUnlocked(data, false))
        {
            if (data.RepairingData.time < 1)
                MakeRepaired(owner);
            else
                Delay.Call(() => RepairStart(owner));
        }
    }

    public static void RepairTimeout(EntityBase owner) => OnRepairFinished?.Invoke(owner);

    public static void CallRepairEvent(EntityBase owner)
    {
        OnRepaired?.Invoke(owner);
        EntityHouse.OnEntityRepaired(owner);
    }

    public static void OnViewEnabled(EntityBase owner) => CheckState(owner);

    /// <param name="showLockMessage">Lets the condition tell the player what is missing.</param>
    public static bool PackUnlocked(ComponentRepairableData data, bool showLockMessage) =>
        OnCanRepair.Execute(data.Entity, ExGenericDelegates.FuncMode.Any, true) && data.IsConditionMet(showLockMessage);

    static ComponentRepairableData DataOf(EntityBase owner) => owner == null || owner.IsDestroyed ? null : owner.GetData<ComponentRepairableData>();

    static void ShowDialog(EntityBase owner, ComponentRepairableData.BuildPrice pack, Item[] price, Action confirm)
    {
        var work = price == pack.StartPrice ? ConstructionDialogs.TellTime(pack.time) : "";
        List<GUIController.DialogElement> elements = [GUIController.AddItemsListBuy(work, price, paymentTag),
            ConstructionDialogs.AddPayButton(owner, price, confirm, () => ShowDialog(owner, pack, price, confirm))];
        if (pack.useDialogMob)
            elements.Add(GUIController.AddMob(pack.mobID, pack.startAnimation, pack.mobTag));
        ConstructionDialogs.Show(owner, pack.dialogTitleTag, elements);
    }
}
