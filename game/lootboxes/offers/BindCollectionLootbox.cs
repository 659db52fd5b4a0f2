/*
 * Keeps at most one clone of the bound lootbox's skeleton view under its own Transform. Render
 * replaces the clone and starts it in the first-show state, PlayOpen switches it to the opened
 * state, and disabling the object destroys it.
 */
namespace Vantor.Game;

/// <summary>Shows the animated view of the bound lootbox below its object.</summary>
public class BindCollectionLootbox : BindLabel<ICollectionLootbox, Transform>
{
    UISkeletonLootboxView lootboxView;

    public void PlayOpen()
    {
        if (lootboxView != null)
            lootboxView.Init(UILootboxReward.LootboxRewardViewType.Opened);
    }

    public void CleanUp()
    {
        if (lootboxView != null)
            Destroy(lootboxView.SceneObject);
        // With the field cleared, PlayOpen and a repeated CleanUp do nothing until Render makes a
        // new clone.
        lootboxView = null;
    }

    protected override Transform FindTarget() => Transform;

    protected override void Render()
    {
        CleanUp();
        // The old view is already gone here, so a value without a skeleton shows nothing.
        if (Value is not CollectionLootboxWithSkeleton lootbox || lootbox.SkeletonView == null)
            return;
        lootboxView = lootbox.SkeletonView.SceneObject.Clone(Transform).Get<UISkeletonLootboxView>();
        lootboxView.Init(UILootboxReward.LootboxRewardViewType.FirstShow);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        CleanUp();
    }
}
