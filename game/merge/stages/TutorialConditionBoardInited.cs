namespace Vantor.Game;

/// <summary>Waits until the merge window is open and every piece has its view.</summary>
public class TutorialConditionBoardInited : MergeWindowCondition
{
    protected override bool NeedsBoard => false;

    protected override void Listen()
    {
        Window.UIBoard.OnInited += Complete;
        if (Window.UIBoard.IsInited)
            Complete();
    }

    protected override void StopListening() => Window.UIBoard.OnInited -= Complete;
}
