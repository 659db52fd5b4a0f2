namespace Vantor.Game;

/// <summary>Waits until the screw puzzle has had no free hole for more than a second.</summary>
public class TutorialConditionNoMoves : TutorialCondition
{
    Moment FirstTimeEvent;

    protected override void Begin()
    {
        FirstTimeEvent = Clocks.time;
        BoltsLevel.HaveNoHoles += OnHaveNoHoles;
    }

    protected override void End() => BoltsLevel.HaveNoHoles -= OnHaveNoHoles;

    void OnHaveNoHoles(bool isFirst)
    {
        if (isFirst)
            FirstTimeEvent = Clocks.time;
        else if (Clocks.time - FirstTimeEvent > 1)
            Complete();
    }
}
