/*
 * Runs one ownership test when the stage begins and again on each shown change that the base class
 * passes on. With instantComplete off, the first test is skipped and only a gain of the item can
 * complete the stage.
 */
namespace Vantor.Game;

/// <summary>Waits until the player owns an amount of an item.</summary>
public class TutorialConditionsOnItemCollected : TutorialConditionItemChange
{
    public ItemData ItemData;
    public int Count = 1;

    [Description("whether an amount that is owned already counts; otherwise the stage waits for a gain")]
    public bool instantComplete = true;

    /// <summary>
    /// Without an item the test passes only for a Count of 0 or less.
    /// </summary>
    bool IsOwned => ItemData == null ? Count <= 0 : PlayerItems.Current.CanRemoveItem(ItemData, Count);

    protected override void Begin()
    {
        base.Begin();
        if (instantComplete && IsOwned)
            Complete();
    }

    protected override bool IsMetAfter(Player player, int id, double change) =>
        (instantComplete || change > 0) && player.IsCurrent && ItemData != null && id == ItemData.ID && IsOwned;

    protected override string Autoname() => $"Item Collected: {(ItemData == null ? "None" : ItemData.ObjectName)} x {((double)Count).ToStringShortened()}";
}
