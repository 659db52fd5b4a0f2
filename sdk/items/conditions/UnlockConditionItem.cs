/*
 * Compares the amount that the player owns with a required one, on loading and after each update
 * of that item. Unlike a one-time goal, the result can turn false again, so the handler stays
 * attached until unloading.
 */
namespace Vantor.SDK;

/// <summary>True while the player owns more than an amount, or at most that amount.</summary>
public class UnlockConditionItem : ConditionPlayer
{
    public enum Mode
    {
        LessAndEqual = 0,
        More = 1,
    }

    public ItemDynamic requiredItem = new();
    [Description("whether the player must own more than the amount, or at most that much")] public Mode mode;

    protected override void OnLoaded(Player player)
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Check();
    }

    protected override void OnUnloaded(Player player) => PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        // The event only triggers the check; the amount is read anew from the player's items.
        if (id == Item.IdOf(requiredItem.Data))
            Check();
    }

    void Check()
    {
        // The comparison is strict: for a required 5, owning 5 satisfies `LessAndEqual` and owning
        // 6 satisfies `More`.
        var hasMore = PlayerItems.Current.ItemCount(requiredItem.Data) > requiredItem.GetCount();
        IsTrue = mode == Mode.More ? hasMore : !hasMore;
    }
}
