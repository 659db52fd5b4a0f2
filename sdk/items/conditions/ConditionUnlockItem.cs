/*
 * Checks on loading whether the item was already shown to the player, and otherwise waits for the
 * event that reports its first showing.
 */
namespace Vantor.SDK;

/// <summary>True once the player has received the item at any time.</summary>
public class ConditionUnlockItem : ConditionPlayer
{
    public ItemData.Reference item;

    protected override void OnLoaded(Player player)
    {
        OnUnloaded(player);
        if (PlayerItems.Current.IsShownItem(item))
            IsTrue = true;
        else
            PlayerItems.OnFirstTimeShown += OnFirstTimeShown;
    }

    protected override void OnUnloaded(Player player) => PlayerItems.OnFirstTimeShown -= OnFirstTimeShown;

    void OnFirstTimeShown(int id)
    {
        if (id != item.ID)
            return;
        // One match is enough, so the handler detaches itself before the condition turns true.
        PlayerItems.OnFirstTimeShown -= OnFirstTimeShown;
        IsTrue = true;
    }
}
