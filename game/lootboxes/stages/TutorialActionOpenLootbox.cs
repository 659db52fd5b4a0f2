namespace Vantor.Game;

/// <summary>Opens a lootbox and waits until the player has collected it.</summary>
public class TutorialActionOpenLootbox : TutorialAction
{
    [Lootbox] public int lootbox;
    [Description("chooses the picture of the box")] public LootboxLevel level;
    [Description("what happens when the items do not fit into their storage")] public ProcessMethod addMethod = ProcessMethod.NoCheck;

    [Description("its content; empty lets the lootbox draw its own")]
    public List<Item> presetReward = [];

    [Id(typeof(EntityDatabase)), Description("the entity type whose character presents it")]
    public int owner = -1;

    public bool overrideMajorCharacter;
    public CharacterPrefabs.DisplayCharacter majorCharacter;
    public bool overrideMinorCharacter;
    public CharacterPrefabs.DisplayCharacter minorCharacter;

    [Description("the lootbox waits until other windows have closed")]
    public bool inQueue;

    public bool playDropEffect = true;

    protected override void Begin()
    {
        var run = RunId;
        var opened = LootboxController.TryOpen(lootbox, level, overrideMajorCharacter ? majorCharacter : null,
            overrideMinorCharacter ? minorCharacter : null, null, owner, addMethod, presetReward, inQueue, playDropEffect, OnCollected);
        if (!opened)
            Complete();

        void OnCollected()
        {
            if (this != null && run == RunId)
                Complete();
        }
    }
}
