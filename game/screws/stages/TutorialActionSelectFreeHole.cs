namespace Vantor.Game;

/// <summary>Adds the first hole of the board that can take a screw to the interface targets.</summary>
public class TutorialActionSelectFreeHole : TutorialAction
{
    protected override void Begin()
    {
        if (BoltsLevel.Instance != null && BoltsLevel.Instance.holes.Find(static hole => hole.CanInsertScrew) is { } free)
        {
            UITargets.Add(free.SceneObject);
            TargetsChanged();
        }
        Complete();
    }
}
