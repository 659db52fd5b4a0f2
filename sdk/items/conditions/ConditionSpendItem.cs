/*
 * Adds up what the current player spends of one item and turns true once the sum reaches the
 * wanted amount. `OnInit` first judges the stored sum, then either finishes at once or follows the
 * global item event until `OnDeInit`.
 */
namespace Vantor.SDK;

/// <summary>True once the player has spent an amount since the condition started.</summary>
public class ConditionSpendItem : ConditionProgressable
{
    public Item spendingItem = new();

    double lostCount;

    public override JsonObject Serialize() => new() { ["lostCount"] = lostCount };

    public override void Deserialize(JsonObject _data) => lostCount = _data.Get("lostCount", 0);

    public override void ResetCondition() => lostCount = 0;

    public override List<string> GetLocalizationParams() =>
        [spendingItem.Name.ToLowerInvariant().Localize(), spendingItem.Count.ToString(CultureInfo.InvariantCulture)];

    protected override void OnInit()
    {
        // Without this, a second init would leave two handlers and count each spending twice.
        OnDeInit();
        TargetValue = (float)spendingItem.Count;
        CurrentValue = (float)lostCount;
        if (lostCount >= spendingItem.Count)
            IsTrue = true;
        else
            PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdated;
    }

    protected override void OnDeInit() => PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdated;

    void OnItemsUpdated(Player player, int id, double count)
    {
        if (id != spendingItem.id || !player.IsCurrent)
            return;
        // The sum never drops below zero. With 3 of 5 spent, a further 2 gives 5 and meets the
        // goal; later spending still raises the sum and the progress while the handler is
        // attached.
        lostCount = Math.Max(0, lostCount + PlayerItems.Spent(count));
        CurrentValue = (float)lostCount;
        if (lostCount >= spendingItem.Count)
            IsTrue = true;
    }
}
