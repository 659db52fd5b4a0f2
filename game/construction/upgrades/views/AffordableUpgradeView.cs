namespace Vantor.Game;

/// <summary>
/// For a house, whose window opens rarely: shows its level, and a bubble while the player can pay for the next upgrade. Of several buildings of one
/// type only the first that can be upgraded has the bubble.
/// </summary>
public class AffordableUpgradeView : UpgradeBubbleView
{
    [Stored, Description("the mode is the number of upgrades that were taken")]
    ModeSwitcher modeSwitcher;

    ComponentUpgradesData upgrades;

    public override void Init(EntityBase _base, EntityData _data)
    {
        base.Init(_base, _data);
        upgrades = _base.GetData<ComponentUpgradesData>();
        Player.OnLevelUp += OnLevelUp;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        EntityBase.OnComplete += OnComplete;
        ComponentUpgradesData.OnUpgradeRecieved += OnUpgrade;
        Refresh();
    }

    protected override void OpenWindow() => GUIManager.Instance.OpenWindow<UIUpgradeInterface>(Entity);

    protected override void Unsubscribe()
    {
        Player.OnLevelUp -= OnLevelUp;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        EntityBase.OnComplete -= OnComplete;
        ComponentUpgradesData.OnUpgradeRecieved -= OnUpgrade;
    }

    void OnLevelUp(Player player) => Refresh();

    void OnItemsUpdate(int id, double count, SceneObject source) => Refresh();

    void OnComplete(EntityBase entity) => Refresh();

    void OnUpgrade(ComponentUpgradesData data, int index) => Refresh();

    void Refresh()
    {
        modeSwitcher.Mode = Math.Min(upgrades.HighestUpgradeIndex + 1, modeSwitcher.Count - 1);
        IsReadyForUpgrade = Entity.isComplete && upgrades.NextUpgrade is { } next && Player.Current.level >= next.NeededPlayerLevel
            && upgrades.CanTakeUpgrade(next) == ComponentUpgradesData.CanTakeUpgradeResult.Success && IsFirstOfItsType();
    }

    bool IsFirstOfItsType()
    {
        foreach (var other in PlayerEntities.Current.GetEntities(Entity.EntityData))
            if (other.isComplete && other.GetData<ComponentUpgradesData>() is { NextUpgrade: not null })
                return other == Entity;
        return true;
    }
}
