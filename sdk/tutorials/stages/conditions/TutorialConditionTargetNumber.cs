namespace Vantor.SDK;

/// <summary>A gate: completes if the number of targets is right when it begins, and otherwise never.</summary>
public class TutorialConditionTargetNumber : TutorialCondition
{
    public enum Kind
    {
        Less = 0,
        More = 1,
        Equal = 2,
        LessEqual = 3,
        MoreEqual = 4,
    }

    public bool CountTargets = true, CountUITargets;
    public Kind CheckType = Kind.Equal;
    [Description("the number that the count is compared with")] public int Value;

    protected override void Begin()
    {
        var number = (CountTargets ? Targets.Count : 0) + (CountUITargets ? UITargets.Count : 0);
        var isMet = CheckType switch
        {
            Kind.Less => number < Value,
            Kind.More => number > Value,
            Kind.LessEqual => number <= Value,
            Kind.MoreEqual => number >= Value,
            _ => number == Value,
        };
        if (isMet)
            Complete();
    }
}
