namespace Vantor.Game;

/// <summary>Completes when the player does one of the <see cref="Deeds"/>.</summary>
public class AchievementConditionDeed : TutorialCondition
{
    [Description("the name of the deed that counts, such as `make wheat`")] public string deed = "";

    protected override void Begin() => Deeds.OnDone += OnDone;
    protected override void End() => Deeds.OnDone -= OnDone;

    void OnDone(string done)
    {
        if (done == deed)
            Complete();
    }
}
