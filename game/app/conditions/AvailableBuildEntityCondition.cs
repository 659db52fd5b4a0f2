namespace Vantor.Game;

/// <summary>True while the player may build more of a type. It is tested at the start and at each level-up only.</summary>
public class AvailableBuildEntityCondition : Vantor.SDK.Condition
{
    public EntityData targetEntity;

    [Description("so many more must leave room for another one")]
    public int requestedBuildCount;

    public bool IsEntityBuildAvailable(EntityData entityData) => entityData.GetData<ComponentShopData>() is { } shop
        && EntityHelper.Count(entityData) + requestedBuildCount < shop.GetMaximum(Player.Current);

    protected override void OnInit()
    {
        OnDeInit();
        Player.OnLevelUp += Refresh;
        Refresh(Player.Current);
    }

    protected override void OnDeInit() => Player.OnLevelUp -= Refresh;

    void Refresh(Player player) => IsTrue = IsEntityBuildAvailable(targetEntity);
}
