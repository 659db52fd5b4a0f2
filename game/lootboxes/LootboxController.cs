namespace Vantor.Game;

/// <summary>Draws the content of lootboxes and gives it. The player owns the items before any window shows them.</summary>
public static class LootboxController
{
    public delegate void OpenHandler(Lootbox lootbox, bool inQueue, bool playDropEffect, Action onCollected);

    /// <summary>The handler that shows the lootbox calls onCollected when the player collects.</summary>
    public static event OpenHandler OnOpen;

    /// <summary>Opens a lootbox with every option of <see cref="LootboxBuilder"/> in one call.</summary>
    public static bool TryOpen(int lootboxId, LootboxLevel level, CharacterPrefabs.DisplayCharacter majorCharacter = null,
        CharacterPrefabs.DisplayCharacter minorCharacter = null, string characterTag = null, int ownerId = -1,
        ProcessMethod addMethod = ProcessMethod.NoCheck, List<Item> presetReward = null, bool inQueue = false, bool playDropEffect = true,
        Action onCollected = null, bool imitate = false) =>
        new LootboxBuilder(lootboxId)
            .SetLevel(level)
            .SetOwnerId(ownerId)
            .SetMajorCharacter(majorCharacter)
            .SetMinorCharacter(minorCharacter)
            .SetCharacterTag(characterTag)
            .SetPresetReward(presetReward)
            .SetAddMethod(addMethod)
            .SetOpenInQueue(inQueue)
            .SetCollectedCallback(onCollected)
            .SetPlayDropEffect(playDropEffect)
            .SetImitate(imitate)
            .TryOpen();

    public static bool TryOpen(Lootbox lootbox, ProcessMethod addMethod, bool inQueue, bool playDropEffect, Action onCollected, bool imitate)
    {
        if (lootbox == null)
            return false;
        if (!GiveReward(lootbox, addMethod, imitate))
        {
            lootbox.DrawnPremades.ForEach(Tasks.Current.ResetCompletionFlag);
            lootbox.DrawnPremades.Clear();
            return false;
        }
        OnOpen?.Invoke(lootbox, inQueue, playDropEffect, onCollected);
        return true;
    }

    public static void SetReward(Lootbox lootbox, LootboxRecord record, List<Item> presetReward)
    {
        lootbox.Reward = presetReward is { Count: > 0 } ? [.. presetReward] : Draw(record.rewardGenerator, lootbox.DrawnPremades);
        lootbox.BonusReward = Draw(record.bonusRewardGenerator, lootbox.DrawnPremades);
    }

    /// <summary>Adds all of the items or none. With imitate, only the bonus is added and the result is always true.</summary>
    public static bool GiveReward(Lootbox lootbox, ProcessMethod addMethod, bool imitate)
    {
        var display = OnOpen != null ? DisplayType.Hidden : DisplayType.Drop;
        var items = imitate ? lootbox.BonusReward : lootbox.GivenItems;
        return PlayerItems.Current.AddItems(items, null, addMethod, display) || imitate;
    }

    /// <summary>Uses up the generator's next premade prize, or else draws one. Returns null without a generator.</summary>
    public static List<Item> GenerateReward(int generatorId) => Draw(generatorId, null);

    public static string GetLootboxName(int lootboxId) => LootboxData.GetLootboxRecord(lootboxId) is var record && record != null ? record.name : "";

    static List<Item> Draw(int generatorId, List<TaskPremadeID> usedPremades)
    {
        var generator = TaskDatabase.Get(generatorId);
        if (generator == null)
            return null;
        if (Tasks.Current.GetPremade(generator) is not { } premade)
            return [.. generator.Generate().Rewards];
        Tasks.Current.QuestComplete(premade, silent: true);
        usedPremades?.Add(premade.ComplexID);
        return [.. premade.Rewards];
    }
}
