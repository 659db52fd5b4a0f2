namespace Vantor.Game;

/// <summary>Mirrors the walkers among the targets, or turns them back.</summary>
public class TutorialActionReverseUnit : TutorialAction
{
    public bool IsReversed = true;

    protected override void Begin()
    {
        foreach (var target in this.TargetObjects())
            if (target.Get<UnitAppearance>() is { } appearance)
                appearance.Reverted = IsReversed;
        Complete();
    }
}
