namespace Vantor.Game;

/// <summary>Puts each target under a finished tent. Unpacking brings it back as it was.</summary>
public class TutorialActionPackEntity : TutorialAction
{
    protected override void Begin()
    {
        foreach (var building in Targets.FindAll(static target => StageTargets.Exists(target) && target is not EntityBuilder))
            EntityBuilder.CreatePacked(building);
        Complete();
    }
}
