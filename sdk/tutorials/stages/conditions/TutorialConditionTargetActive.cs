namespace Vantor.SDK;

/// <summary>Waits until the targets are shown. Without targets it completes at once.</summary>
public class TutorialConditionTargetActive : TutorialCondition
{
    [Description("whether one target is enough")]
    public bool AnyIsFine = true;

    [Description("whether it waits until they are hidden instead")]
    public bool inverted;

    protected override void Begin()
    {
        EnableUpdate();
        StageUpdate();
    }

    protected override void StageUpdate()
    {
        int met = 0, all = 0;
        foreach (var target in UITargets)
        {
            // A path that led nowhere has left an empty entry, which would never appear.
            if (ReferenceEquals(target, null))
                continue;
            all++;
            met += (target != null && target.ActiveInTree) != inverted ? 1 : 0;
        }
        foreach (var entity in Targets)
        {
            all++;
            met += (StageTargets.Exists(entity) && entity.ViewObject != null) != inverted ? 1 : 0;
        }
        if (met == all || (AnyIsFine && met > 0))
            Complete();
    }
}
