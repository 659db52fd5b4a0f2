namespace Vantor.Game;

/// <summary>Waits until the player has used a tool on one of the targets.</summary>
public class TutorialConditionEntityCollected : TutorialCondition
{
    protected override void Begin() => EntityCollectable.OnCollected += OnCollected;

    protected override void End() => EntityCollectable.OnCollected -= OnCollected;

    void OnCollected(EntityCollectable collected)
    {
        if (Targets.Contains(collected))
            Complete();
    }
}
