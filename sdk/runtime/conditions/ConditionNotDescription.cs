namespace Vantor.SDK;

/// <summary>Puts the description of the negated condition into a text that says "not".</summary>
public class ConditionNotDescription : ConditionDescription<ConditionNot>
{
    public StringLocale NotLocale = new("condition_not");

    public override string GetDescription(ConditionNot _condition) =>
        ConditionDescriptions.GetDescription(_condition.Condition) is { } text ? NotLocale.Get(text) : null;

    public override bool CanShow(ConditionNot _condition) => ConditionDescriptions.CanShow(_condition.Condition);

    public override void Show(ConditionNot _condition) => ConditionDescriptions.Show(_condition.Condition);
}
