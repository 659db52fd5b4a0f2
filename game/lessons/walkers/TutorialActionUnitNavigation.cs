namespace Vantor.Game;

/// <summary>Says whether the walkers among the targets find their way around things when they wander.</summary>
public class TutorialActionUnitNavigation : TutorialAction
{
    public bool UseNavigator = true;

    protected override void Begin()
    {
        foreach (var target in this.TargetObjects())
            if (target.Get<TownUnit>() is { } unit)
                unit.MoveAroundWithNavigator = UseNavigator;
        Complete();
    }
}
