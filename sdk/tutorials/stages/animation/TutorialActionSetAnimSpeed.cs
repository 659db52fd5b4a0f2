namespace Vantor.SDK;

/// <summary>Sets the speed of the animators of the targets.</summary>
public class TutorialActionSetAnimSpeed : TutorialAction
{
    public float Speed = 1;

    protected override void Begin()
    {
        foreach (var animator in this.TargetAnimators())
            animator.Speed = Speed;
        Complete();
    }

    protected override string Autoname() => "SetAnimSpeed: " + Speed;
}
