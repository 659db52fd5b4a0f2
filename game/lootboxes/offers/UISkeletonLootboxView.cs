namespace Vantor.Game;

/// <summary>An animated lootbox. The modes of its switcher show it closed and opening.</summary>
[Needs(typeof(ModeSwitcher))]
public class UISkeletonLootboxView : GUIItem
{
    public void Init(UILootboxReward.LootboxRewardViewType type)
    {
        var switcher = SceneObject.Get<ModeSwitcher>();
        switcher.ResetMode();
        switcher.Mode = (int)type;
    }
}
