namespace Vantor.SDK;

/// <summary>A small task that a contract can deal.</summary>
[AssetHome("databases/contract-tasks")]
public class RewardableTaskData : DatabaseEntry<RewardableTasksDatabase, RewardableTaskData, RewardableTasksDatabase.CategorySettings>
{
    [Stored, Description("the key of its title; left out, its name")] string nameTag;
    [Stored, Description("the key of its text; left out, the title's key with _description")] string descriptionTag;

    [Description("it is dealt only while this is true")]
    public ICondition unlockCondition = new ConditionList();

    public ConditionProgressable completeCondition = new ConditionCollectItem();

    [Description("L is the player's level")]
    public List<ItemDynamic> rewards = [];

    public string doubleRewardAdvertisementTag = "rewardable_task_double_reward", updateTaskAdvertisementTag = "rewardable_task_update";

    public string NameTag => nameTag ?? ObjectName;
    public string DescriptionTag => descriptionTag ?? NameTag + "_description";
    public bool IsUnlocked => ContractRules.Ask(unlockCondition);
}
