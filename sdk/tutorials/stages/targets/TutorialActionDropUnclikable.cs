namespace Vantor.SDK;

/// <summary>Keeps only the entity targets that can be tapped.</summary>
public class TutorialActionDropUnclikable : TutorialAction
{
    protected override void Begin()
    {
        Targets.RemoveAll(entity => !StageTargets.Exists(entity) || entity.GetData<ComponentMapObjectData>() is not { IsClickable: true });
        TargetsChanged();
        Complete();
    }
}
