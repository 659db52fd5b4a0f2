namespace Vantor.Game;

/// <summary>Changes nothing. The stage that shortens jobs is <see cref="SDK.Quests.Entities.TutorialActionPartialSpeedup"/>.</summary>
public class TutorialActionPartialSpeedup : TutorialAction
{
    protected override void Begin() => Complete();
}
