namespace Vantor.Game;

/// <summary>A lootbox of the album that has an animated view of its own.</summary>
public class CollectionLootboxWithSkeleton : CollectionLootbox
{
    [Description("the template that the reward window shows")]
    public UISkeletonLootboxView SkeletonView;
}
