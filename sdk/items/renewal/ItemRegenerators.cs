/*
 * Lets a set of controllers refill items and decides when they are asked. Loading, effect changes
 * and inventory changes all end in CheckReg, which calls CheckState on each controller and queues
 * itself again with the shortest wait. The controllers own the timers, and this class saves them
 * under the controllers' IDs, so those must be unique and stay the same between saves.
 */
namespace Vantor.SDK;

/// <summary>Gives the player's tools back over time, also for the time during which the game was closed.</summary>
public class ItemRegenerators : PlayerStored<ItemRegenerators>
{
    public new const string NameShort = "ireg", NameFull = "ItemsRegenerator";

    [Stored] RegeneratedItemController[] regenerators = [];

    bool isChecking;

    public RegeneratedItemData GetDataForItem(ItemData item)
    {
        // The first controller for the item wins. Without one the result is inactive, with zeros.
        var controller = Array.Find(regenerators, one => one.ItemId == Item.IdOf(item));
        return controller == null ? new(false, 0, item, 0)
            : new(controller.IsTimerRun, controller.TimeUpkeep, item, controller.IsTimerRun ? controller.SecondsTill : 0);
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        foreach (var controller in regenerators)
            data[controller.ID] = controller.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        // This restores state only. Steps that came due in the meantime are given by the next
        // CheckReg.
        foreach (var controller in regenerators)
            controller.Deserialize(data.Get<JsonObject>(controller.ID));
    }

    public override void Unload() => Delay.RemoveQueue(this);

    public override void OnActivated()
    {
        Player.OnLoaded += OnLoaded;
        PlayerEffects.OnEffectStart += OnEffect;
        PlayerEffects.OnEffectFinish += OnEffect;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        CheckReg();
    }

    public override void OnDeactivated()
    {
        Player.OnLoaded -= OnLoaded;
        PlayerEffects.OnEffectStart -= OnEffect;
        PlayerEffects.OnEffectFinish -= OnEffect;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Delay.RemoveQueue(this);
    }

    protected override void WhenDestroyed()
    {
        SetActivated(false);
        base.WhenDestroyed();
    }

    void OnLoaded(Player player, bool isFirstLoad) => CheckReg();

    void OnEffect(EffectData effectData) => CheckReg();

    void OnItemsUpdate(int item, double value, SceneObject target) => CheckReg();

    void CheckReg()
    {
        // Before the Load phase the inventory is not restored yet and would look empty.
        if (isChecking || !Player.IsCurrent || Player.LoadingPhase < Player.LoadPhase.Load)
            return;
        // int.MaxValue means that no controller waits. Results of 0 are left out, so 0, 90 and 30
        // give 30.
        var soonest = int.MaxValue;
        // A step given by CheckState changes the inventory, and the event for that would enter
        // CheckReg again in the middle of the loop.
        isChecking = true;
        try
        {
            foreach (var controller in regenerators)
                if (controller.CheckState() is var seconds and > 0)
                    soonest = Math.Min(soonest, seconds);
        }
        finally
        {
            // Without this reset after an exception, every later check would return at once.
            isChecking = false;
        }
        // With no conditions the step also comes while a window is open.
        if (soonest < int.MaxValue)
            Delay.CallInQueueLate(CheckReg, this, soonest, []);
    }
}
