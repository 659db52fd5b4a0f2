/*
 * Adds up what the current player gains of one item and turns true when the sum reaches the wanted
 * amount. `OnInit` compares the stored sum with that amount and listens to the global item event
 * only while it falls short, so a saved sum has to be restored before it runs.
 */
namespace Vantor.SDK;

/// <summary>True once the player has gained an amount since the condition started.</summary>
public class ConditionCollectItem : ConditionProgressable
{
    public Item collectingItem = new();

    double collectedCount;

    public override JsonObject Serialize() => new() { ["cc"] = collectedCount };

    public override void Deserialize(JsonObject _data) => collectedCount = _data.Get("cc", 0d);

    public override void ResetCondition() => collectedCount = 0;

    public override List<string> GetLocalizationParams() =>
        [.. base.GetLocalizationParams(), collectingItem.Name.ToLowerInvariant().Localize(), TargetValue.ToString(CultureInfo.InvariantCulture)];

    public override void Show() => ItemSources.ShowNow(collectingItem.Data);

    protected override void OnInit()
    {
        // Removing the handler first keeps a repeated init from counting each update twice.
        OnDeInit();
        ShowProgress();
        if (collectedCount < collectingItem.Count)
            PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdated;
        else
            IsTrue = true;
    }

    protected override void OnDeInit() => PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdated;

    void OnItemsUpdated(Player player, int id, double count)
    {
        // The handler stays subscribed after success until `OnDeInit`, so `IsTrue` is what freezes
        // the sum.
        if (IsTrue || id != collectingItem.id || !player.IsCurrent)
            return;
        // The sum may pass the goal: with 7 of 10 collected, a gain of 5 makes 12 and the
        // condition true.
        collectedCount = Math.Max(0, collectedCount + PlayerItems.Gained(count));
        IsTrue = collectedCount >= collectingItem.Count;
        ShowProgress();
    }

    void ShowProgress()
    {
        TargetValue = (float)collectingItem.Count;
        CurrentValue = (float)collectedCount;
    }
}
