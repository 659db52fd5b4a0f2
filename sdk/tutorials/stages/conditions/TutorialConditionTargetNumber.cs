namespace Vantor.SDK;

/// <summary>A gate: completes if the number of targets is right when it begins, and otherwise never.</summary>
public class TutorialConditionTargetNumber : TutorialConditionCount
{
    public bool CountTargets = true, CountUITargets;
    public Kind CheckType = Kind.Equal;
    [Description("the number that the count is compared with")] public int Value;

    protected override void Begin()
    {
        var number = (CountTargets ? Targets.Count : 0) + (CountUITargets ? UITargets.Count : 0);
        if (Compare(number, CheckType, Value))
            Complete();
    }
}
