namespace Vantor.Samples;

/// <summary>Puts up a building with other upgrades than its type has. It is never saved, and its bubble opens the upgrade window.</summary>
public class UpgradesSample : SceneComponent
{
    [Stored] EntityData type;
    [Stored] ComponentUpgradesData.UpgradePack[] packs = [];

    protected override void WhenEnabled() => PlayerEntities.OnLoaded += Build;

    protected override void WhenDisabled() => PlayerEntities.OnLoaded -= Build;

    void Build(PlayerEntities store)
    {
        var building = EntityBase.Create(type, Transform.Position);
        building.IsTemporary = true;
        var upgrades = building.GetData<ComponentUpgradesData>();
        upgrades.Upgrades = Array.ConvertAll(packs, StoredFields.Copy);
        upgrades.OnInit();
        building.ViewObjectCreate().BubbleNode.GroupAdd(this, priority: 9).AddPrefab(BubbleType.Upgrade)
            .AddOnClick(() => GUIManager.Instance.OpenWindow<UIUpgradeInterface>(building));
    }
}
