namespace Vantor.Game;

/// <summary>Adds a random screw of the board to the interface targets.</summary>
public class TutorialActionSelectScrew : TutorialAction
{
    protected override void Begin()
    {
        if (BoltsLevel.Instance != null && BoltsLevel.Instance.screws.GetRandom() is var screw && screw != null)
        {
            UITargets.Add(screw.SceneObject);
            TargetsChanged();
        }
        Complete();
    }
}
