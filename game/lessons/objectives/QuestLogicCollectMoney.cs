/*
 * Counts what the player gains of one currency until the amount that Obj requires is reached.
 * OnGenerate lets Obj work out its numbers for that currency. OnStart then subscribes ItemsChanged
 * to the player's inventory, and every gain raises Obj.Progress until Complete is called. OnEnd
 * detaches the handler again.
 */
namespace Vantor.Game;

/// <summary>The objective to earn an amount of a currency, from any source. It counts only while it is the current stage.</summary>
public class QuestLogicCollectMoney : QuestLogic<ObjectiveMoney>
{
    const int UnknownCost = -100, PreviewAmount = 500;

    public ItemData.Reference ItemType;

    [Description("added to the quest's reward for each production run that is expected")]
    public Item[] RewardPerClick = [];

    PlayerItems inventory;

    ItemData Currency => ItemType;

    public override int GetCost() => Obj?.ClickCount ?? UnknownCost;

    public override bool ShouldAbandon() => Obj is { ClickCount: < 1 };

    public override Item[] GetBonusReward() => Obj == null ? null : RewardPerClick.TimesRoundedUp(Obj.ClickCount);

    public override void Show()
    {
        if (OwnerActions == null)
            return;
        // Buildings with a finished drop come first, then those that can make the currency. The
        // shop opens only when the player owns neither.
        var producers = PlayerEntities.Current.GetEntities<EntityProducer>(producer => producer.jobs.GotRecipe(Currency));
        var ready = producers.FindAll(producer => producer.jobs.GotDrop());
        if (ready.Count > 0)
            GameCamera.Instance.ShowObject(OwnerActions, ready);
        else if (producers.Count == 0)
            ShopWindow.Show();
        else
        {
            GameCamera.Instance.ShowObject(OwnerActions, producers);
            ItemGuide.Tell("QuestMoneyNoTargets".Localize());
        }
    }

    protected override void OnGenerate() => Obj?.Generate(Currency);

    protected override void OnStart()
    {
        // Returning before the subscription leaves inventory null, so OnEnd has nothing to detach.
        if (Obj.Progress >= Obj.Required)
        {
            Complete();
            return;
        }
        // The object is kept so that OnEnd detaches from the same inventory, even if
        // PlayerItems.Current has changed by then.
        inventory = PlayerItems.Current;
        inventory.ItemsUpdatedEvent += ItemsChanged;
    }

    protected override void OnEnd()
    {
        if (inventory != null)
            inventory.ItemsUpdatedEvent -= ItemsChanged;
        base.OnEnd();
    }

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        var required = Obj?.Required ?? PreviewAmount;
        var text = Language.Get("QuestMoneyCollect", Currency.ObjectName.CapitalLocalize(), required.ToStringShortened());
        return new(this, text, (Currency.ObjectName + "_info").Localize(), Currency.Icon, Obj?.Progress ?? 0, required);
    }

    void ItemsChanged(int id, double change)
    {
        if (id != ItemType.ID || PlayerItems.Gained(change) == 0)
            return;
        // The sum cannot fall below 0. With 40 of 100 reached, a gain of 70 gives 110, which
        // completes the stage since the test is "at least".
        Obj.Progress = Math.Max(0, Obj.Progress + PlayerItems.Gained(change));
        RaiseProgressUpdate();
        if (Obj.Progress >= Obj.Required)
            Complete();
    }
}
