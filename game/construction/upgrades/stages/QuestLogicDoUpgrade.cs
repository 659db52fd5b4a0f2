namespace Vantor.Game;

/// <summary>The objective to upgrade a building. An upgrade that was taken before the quest began counts too.</summary>
public class QuestLogicDoUpgrade : QuestLogic
{
    [Description("left out, any building")]
    public EntityData EntityType;

    [Description("the index of the pack; 0 is the first upgrade")]
    public int UpgradeIndex;

    bool isComplete, usesConstructionSite;

    public void CheckUpgrade(ComponentUpgradesData data, int level)
    {
        if (isComplete || (EntityType != null && data.Entity.EntityData != EntityType) || level < UpgradeIndex)
            return;
        isComplete = true;
        RaiseProgressUpdate();
        Complete();
    }

    public override void Show()
    {
        if (EntityType != null)
            GameCamera.Instance.ShowObject(OwnerActions, EntityType);
    }

    public override string GetObjectivesCorrect() =>
        EntityType == null || EntityType.GetData<ComponentUpgradesData>() is { } upgrades && upgrades.GetUpgrade(UpgradeIndex) != null
            ? null : $"{EntityType.ObjectName} has no upgrade with the index {UpgradeIndex}";

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["c"] = isComplete;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        isComplete = _data.Get("c", false);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        ComponentUpgradesData.OnUpgradeRecieved -= CheckUpgrade;
        ComponentUpgradesData.OnUpgradeRecieved += CheckUpgrade;
        usesConstructionSite = EntityType.GetCustomComponent<CCConstructionSite>() != null;
        foreach (var entity in PlayerEntities.Current.GetEntities(EntityType))
            isComplete |= entity.GetData<ComponentUpgradesData>() is { } upgrades && upgrades.HighestUpgradeIndex >= UpgradeIndex;
    }

    protected override void OnStart()
    {
        if (isComplete)
            Complete();
    }

    protected override void Unsubscribe()
    {
        ComponentUpgradesData.OnUpgradeRecieved -= CheckUpgrade;
        base.Unsubscribe();
    }

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        var level = UpgradeIndex + (usesConstructionSite ? 2 : 1);
        var text = Language.Get(useCustomDescription ? customDescription : "QuestDoUpgrade", level.ToString(), EntityType == null ? "" : EntityType.ObjectName.Localize());
        return new(this, text, EntityType == null ? null : EntityType.Icon, isComplete);
    }
}
