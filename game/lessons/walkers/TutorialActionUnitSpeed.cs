namespace Vantor.Game;

/// <summary>Sets the speed of the walkers among the targets.</summary>
public class TutorialActionUnitSpeed : TutorialAction
{
    public float Speed = 1;

    protected override void Begin()
    {
        foreach (var target in this.TargetObjects())
            if (target.Get<Unit>() is { } unit)
                unit.Speed = Speed;
        Complete();
    }
}
