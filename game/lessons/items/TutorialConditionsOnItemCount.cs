/*
 * Compares the owned amount with Count when the stage begins and again after each shown change of
 * that item.
 */
namespace Vantor.Game;

/// <summary>Waits until the owned amount of an item is equal to, less than or more than a number.</summary>
public class TutorialConditionsOnItemCount : TutorialConditionItemChange
{
    public enum ConditionType { Equal = 0, Less = 1, More = 2 }

    public ItemData ItemData;
    public int Count = 1;
    public ConditionType type;

    protected override void Begin()
    {
        base.Begin();
        // Without an item the stage completes at once, and the short circuit keeps IsMet from
        // being asked.
        if (ItemData == null || IsMet())
            Complete();
    }

    protected override bool IsMetAfter(Player player, int id, double change) => id == ItemData.ID && IsMet();

    protected override string Autoname() => $"Item Count: {(ItemData == null ? "None" : ItemData.ObjectName)} {type} {((double)Count).ToStringShortened()}";

    bool IsMet()
    {
        // The fraction is dropped first: with 2.9 owned and a Count of 2, Equal is met and More is
        // not.
        var owned = Math.Truncate(PlayerItems.Current.ItemCount(ItemData));
        return type switch
        {
            ConditionType.Less => owned < Count,
            ConditionType.More => owned > Count,
            _ => owned == Count,
        };
    }
}
