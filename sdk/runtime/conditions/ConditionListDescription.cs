namespace Vantor.SDK;

/// <summary>Lists all unmet conditions of a list, without duplicate texts.</summary>
public class ConditionListDescription : ConditionDescription<ConditionList>
{
    public StringLocale OrLocale = new("condition_or");

    public override string GetDescription(ConditionList _condition)
    {
        var texts = new List<string>();
        foreach (var child in _condition.Conditions)
            if (!child.IsTrue && ConditionDescriptions.GetDescription(child) is { } text && !texts.Contains(text))
                texts.Add(text);
        return texts.Count == 0 ? null : string.Join(_condition.Any ? $"\n {OrLocale}\n" : "\n", texts);
    }

    public override bool CanShow(ConditionList _condition) =>
        Array.Exists(_condition.Conditions, child => !child.IsTrue && ConditionDescriptions.CanShow(child));

    /// <summary>Guides the player to the first condition that can be shown.</summary>
    public override void Show(ConditionList _condition) =>
        Array.Exists(_condition.Conditions, child => !child.IsTrue && ConditionDescriptions.Show(child));
}
