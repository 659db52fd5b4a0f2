namespace Vantor.SDK;

/// <summary>Taps the entity targets for the player.</summary>
public class TutorialActionSimulateClick : TutorialAction
{
    protected override void Begin()
    {
        foreach (var data in this.TargetMapData())
            data.OnObjectSelect();
        Complete();
    }
}
