namespace Vantor.Game;

/// <summary>The objective to own an amount of an item that is picked from a list. The items are taken when the act ends.</summary>
public class QuestLogicGetDrop : QuestLogic<QuestLogicGetDrop_Objective>
{
    public ItemLevelInfo[] PossibleItems = [];

    [Description("added to the quest's reward for each unit that it asks for")]
    public Item[] RewardPerItem = [];

    PlayerItems inventory;

    public override bool CanShow => false;

    public override void Show() { }

    public override bool ShouldAbandon() => Obj != null && (Obj.Target.Data == null || Obj.Target.Count <= 0);

    public override Item[] GetBonusReward() => Obj == null ? null : RewardPerItem.TimesRoundedUp(Obj.Target.Count);

    protected override void OnGenerate()
    {
        var picked = Array.FindAll(PossibleItems, candidate => Player.Current.level >= candidate.MinLevel).GetRandom();
        if (picked != null)
            Obj?.Generate(picked.Item, picked.Chance);
    }

    protected override void OnStart()
    {
        inventory = PlayerItems.Current;
        if (inventory.CanRemoveItem(Obj.Target))
            Complete();
        else
            inventory.ItemsUpdatedEvent += ItemsChanged;
    }

    protected override void OnOwnerEnd()
    {
        if (inventory != null)
            inventory.ItemsUpdatedEvent -= ItemsChanged;
        // An act also stops when the scene or the profile is left. The quest goes on later then, and the player keeps the items.
        var isInterrupted = OwnerActions != null && OwnerActions.Orders != null && OwnerActions.Orders is { ActiveIndex: < 0, IsComplete: false };
        if (Obj != null && !isInterrupted)
            PlayerItems.Current.RemoveItem(Obj.Target);
    }

    protected override QuestActions.Objective GetObjectivesInfo() => Obj is not { Target: var target } ? null
        : new(this, $"{"QuestGetDrop".Localize()}: {target.Name.CapitalLocalize()}", "QuestGetDrop_hint".Localize(), target.Icon,
            PlayerItems.Current.ItemCount(target.id), target.Count);

    void ItemsChanged(int id, double change)
    {
        if (id != Obj.Target.id)
            return;
        RaiseProgressUpdate();
        if (inventory.CanRemoveItem(Obj.Target))
            Complete();
    }

    public class ItemLevelInfo
    {
        public ItemData.Reference Item;
        public int MinLevel;

        [Description("how likely one try is to bring the item")]
        public float Chance = 1;
    }
}
