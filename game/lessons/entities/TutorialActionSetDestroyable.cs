namespace Vantor.Game;

/// <summary>Says whether targets that are cleared in several steps vanish after the last one.</summary>
public class TutorialActionSetDestroyable : TutorialAction
{
    public bool IsDestroyable = true;

    protected override void Begin()
    {
        foreach (var target in GetTargets<EntityComplexCollectable>())
            target.ReadyToDestroy = IsDestroyable;
        Complete();
    }
}
