namespace Vantor.Game;

/// <summary>A trigger that opens a lootbox.</summary>
public class TCOpenLootbox : TriggerController
{
    [Stored, Lootbox] int lootbox = -1;

    [Stored, Description("the content is added without the lootbox window, because the caller shows it")]
    bool useCustomWindow;

    Item[] unshownReward;

    public int Lootbox => lootbox;

    public override void Fire(ulong activations, int power, SceneObject target)
    {
        if (!useCustomWindow)
            new LootboxBuilder(lootbox).TryOpen();
        else if (LootboxData.GetRewardGenerator(lootbox) is var generator && generator != null)
        {
            unshownReward = generator.Generate().Rewards.ToItems();
            // The player has paid for it, so a full storage must not refuse it.
            PlayerItems.Current.AddItems(unshownReward, null, ProcessMethod.NoCheck);
        }
    }

    /// <summary>Returns once what was last added without the lootbox window, and null after that.</summary>
    public Item[] TakeUnshownReward()
    {
        var reward = unshownReward;
        unshownReward = null;
        return reward;
    }
}
