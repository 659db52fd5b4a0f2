/*
 * Counts the reports from Deeds that match one name exactly, and becomes true when the count
 * reaches the target. Only the count is saved.
 */
namespace Vantor.Game;

/// <summary>True once the player has done one of the <see cref="Deeds"/> some times since the condition started.</summary>
public class ConditionDeeds : ConditionProgressable
{
    [Description("the name of the deed that counts, such as `make wheat`")] public string deed = "";
    public int count = 1;

    int doneCount;

    public override JsonObject Serialize() => new() { ["cc"] = doneCount };
    public override void Deserialize(JsonObject _data) => doneCount = _data.Get("cc", 0);
    public override void ResetCondition() => doneCount = 0;
    public override List<string> GetLocalizationParams() => [count.ToString(CultureInfo.InvariantCulture)];

    public override void Show() => Deeds.Show(deed);

    protected override void OnInit()
    {
        // Removing the handler first keeps a repeated OnInit from adding it twice, which would
        // count each deed double.
        OnDeInit();
        Deeds.OnDone += OnDone;
        Refresh();
    }

    protected override void OnDeInit() => Deeds.OnDone -= OnDone;

    void OnDone(string done)
    {
        // Deeds after completion are not counted, so with a target of 3 the saved count stops at
        // 3.
        if (IsTrue || done != deed)
            return;
        doneCount++;
        Refresh();
    }

    void Refresh()
    {
        (TargetValue, CurrentValue) = (count, doneCount);
        IsTrue = doneCount >= count;
    }
}
