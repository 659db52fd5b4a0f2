namespace Vantor.SDK;

/// <summary>Keeps only the first entity target.</summary>
public class TutorialActionDropSecondaryTargets : TutorialAction
{
    protected override void Begin()
    {
        if (Targets.Count > 1)
            Targets.RemoveRange(1, Targets.Count - 1);
        TargetsChanged();
        Complete();
    }
}
