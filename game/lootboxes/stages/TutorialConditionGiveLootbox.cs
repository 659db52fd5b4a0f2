namespace Vantor.Game;

/// <summary>Opens a lootbox, and completes as soon as any lootbox has opened.</summary>
public class TutorialConditionGiveLootbox : TutorialCondition
{
    [Lootbox] public int lootbox;

    protected override void Begin()
    {
        LootboxController.OnOpen += OnOpen;
        new LootboxBuilder(lootbox).TryOpen();
    }

    protected override void End() => LootboxController.OnOpen -= OnOpen;

    void OnOpen(Lootbox opened, bool inQueue, bool playDropEffect, Action onCollected)
    {
        LootboxController.OnOpen -= OnOpen;
        Complete();
    }
}
