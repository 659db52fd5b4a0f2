/*
 * Pays by firing each of its trigger records with the bonus factor; source and display type play
 * no part in it. Icon and label read only the first record and tell nothing of the others. The
 * weight is only stored here, and the generator hands it on when it fills its list.
 */
namespace Vantor.Game;

/// <summary>A prize that calls triggers. Its picture and its amount come from the first of them.</summary>
public class CasinoWeightedReward : ICasinoReward
{
    [Stored, Description("replaces an item's amount, or follows an effect's power")] string customText = "";
    [Stored, Description("replaces the icon of the first trigger")] Sprite customIcon;
    [Stored, Description("customText is a language key")] bool needLocalization;
    [Stored, Description("its share of the odds")] float weight = 1;
    [Stored] TriggerCallRecord[] triggerRecords = [];

    public bool textNotEmpty => !string.IsNullOrEmpty(customText);
    public string LocalizedText => needLocalization ? customText.Localize() : customText;
    public float Weight => weight;
    public TriggerCallRecord[] TriggerRecords => triggerRecords;

    public bool CanCollect(int kBonus) => true;

    public bool TryCollect(SceneObject source, DisplayType displayType, int kBonus)
    {
        foreach (var record in triggerRecords)
            record.Fire(kBonus);
        return true;
    }

    /// <summary>
    /// Without a custom icon there must be at least one record.
    /// </summary>
    public Sprite GetIcon() => customIcon != null ? customIcon : triggerRecords[0].trigger.Entry.Icon;

    public string GetText(int kBonus = 1)
    {
        // The bonus goes into the power before the trigger is asked for its items, so an item
        // count already contains it. One item without effects shows the custom text or that count.
        // One effect without items shows the power, 10 for power 5 and bonus 2, followed by the
        // custom text if there is one.
        var (trigger, power) = (triggerRecords[0].trigger.Entry, triggerRecords[0].power * kBonus);
        return (trigger.GetItems(power), trigger.GetEffects) switch
        {
            ([var item], []) => textNotEmpty ? LocalizedText : item.Count.ToStringShortened(),
            ([], [_]) => textNotEmpty ? $"{power} {LocalizedText}" : $"{power}",
            _ => trigger.ObjectName,
        };
    }

    public object Clone() => new CasinoWeightedReward { triggerRecords = triggerRecords, customText = customText, customIcon = customIcon };

    public override string ToString() => triggerRecords.Length == 0 ? "No Rewards"
        : string.Join(", ", Array.ConvertAll(triggerRecords, static record => $"{(record.trigger.Entry == null ? "null" : record.trigger.Entry.ObjectName)} x{record.power}"));
}
