namespace Vantor.Game;

/// <summary>Opens one lootbox: call the setters that you need, then <see cref="TryOpen"/> once.</summary>
public class LootboxBuilder
{
    // Null when the id is unknown.
    readonly Lootbox lootbox;
    readonly LootboxRecord lootboxRecord;
    ProcessMethod addMethod = ProcessMethod.NoCheck;
    List<Item> presetReward;
    bool openInQueue, imitate;
    bool playDropEffect = true;
    Action onCollected;

    public LootboxBuilder(int lootboxId)
    {
        lootboxRecord = LootboxData.GetLootboxRecord(lootboxId);
        if (lootboxRecord == null)
            return;
        lootbox = new Lootbox
        {
            ParentId = lootboxRecord.id,
            Level = lootboxRecord.level,
            MajorCharacter = lootboxRecord.majorCharacter,
            MinorCharacter = lootboxRecord.minorCharacter,
            DoubleRewardTag = lootboxRecord.doubleRewardTag,
            IsBonusAllowed = LootboxData.IsBonusAllowed(),
        };
    }

    /// <summary>The owner's character presents the lootbox, if the owner has one.</summary>
    public LootboxBuilder SetOwnerId(int ownerId) => SetMajorCharacter(LootboxData.GetCharacter(ownerId));

    public LootboxBuilder SetMajorCharacter(CharacterPrefabs.DisplayCharacter character)
    {
        if (character != null)
            lootbox?.MajorCharacter = character;
        return this;
    }

    public LootboxBuilder SetMinorCharacter(CharacterPrefabs.DisplayCharacter character)
    {
        if (character != null)
            lootbox?.MinorCharacter = character;
        return this;
    }

    public LootboxBuilder SetCharacterTag(string tag)
    {
        lootbox?.CharacterTag = tag;
        return this;
    }

    public LootboxBuilder SetLevel(LootboxLevel level)
    {
        lootbox?.Level = level;
        return this;
    }

    /// <summary>Its window waits in the window queue instead of opening at once.</summary>
    public LootboxBuilder SetOpenInQueue(bool inQueue)
    {
        openInQueue = inQueue;
        return this;
    }

    public LootboxBuilder SetAddMethod(ProcessMethod method)
    {
        addMethod = method;
        return this;
    }

    /// <summary>The lootbox holds these items instead of drawing its own. An empty list counts as none.</summary>
    public LootboxBuilder SetPresetReward(List<Item> reward)
    {
        presetReward = reward;
        return this;
    }

    public LootboxBuilder SetPlayDropEffect(bool play)
    {
        playDropEffect = play;
        return this;
    }

    /// <summary>The window calls it when the player collects the reward. Without a window it is never called.</summary>
    public LootboxBuilder SetCollectedCallback(Action callback)
    {
        onCollected = callback;
        return this;
    }

    /// <summary>The main reward is only shown, because the opener has added it already.</summary>
    public LootboxBuilder SetImitate(bool onlyShow)
    {
        imitate = onlyShow;
        return this;
    }

    /// <summary>Adds the reward and announces the lootbox. Returns false if the id is unknown or the items do not fit.</summary>
    public bool TryOpen()
    {
        if (lootbox == null)
            return false;
        LootboxController.SetReward(lootbox, lootboxRecord, presetReward);
        return LootboxController.TryOpen(lootbox, addMethod, openInQueue, playDropEffect, onCollected, imitate);
    }
}
