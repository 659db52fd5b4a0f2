namespace Vantor.Game;

/// <summary>Waits until the player's tap has tired the selected source out.</summary>
public class TutorialConditionSourceRests : TutorialCondition
{
    protected override void Begin() => DelayState.Enter += OnEnter;

    protected override void End() => DelayState.Enter -= OnEnter;

    void OnEnter(DelayState state)
    {
        if (GUIManager.IsWindowOpened<UIMerge>() && state.ParrentElement.Board.SelectedElement == state.ParrentElement)
            Complete();
    }
}
