namespace Vantor.Game;

/// <summary>One opened lootbox, as its window shows it.</summary>
public class Lootbox
{
    public List<Item> Reward { get; set => field = value ?? []; } = [];

    /// <summary>It is drawn for every lootbox, but given only if <see cref="IsBonusAllowed"/>.</summary>
    public List<Item> BonusReward { get; set => field = value ?? []; } = [];

    public bool IsBonusAllowed { get; set; }

    /// <summary>The id of its <see cref="LootboxRecord"/>.</summary>
    public int ParentId { get; set; }

    public CharacterPrefabs.DisplayCharacter MajorCharacter { get; set; }
    public CharacterPrefabs.DisplayCharacter MinorCharacter { get; set; }
    public string CharacterTag { get; set; }
    public LootboxLevel Level { get; set; }
    public string DoubleRewardTag { get; set; }

    /// <summary>A new list with the reward, followed by the bonus if that is allowed.</summary>
    public List<Item> GivenItems => IsBonusAllowed ? [.. Reward, .. BonusReward] : [.. Reward];

    /// <summary>The premade prizes that were used up for it. They are offered again if it fails to open.</summary>
    internal List<TaskPremadeID> DrawnPremades { get; } = [];
}
