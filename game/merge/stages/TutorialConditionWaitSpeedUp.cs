namespace Vantor.Game;

/// <summary>Waits until the selected piece is a ready source again, or any piece was woken for a price.</summary>
public class TutorialConditionWaitSpeedUp : MergeWindowCondition
{
    [Description("all speed-ups cost nothing meanwhile")] public bool freeSpeedup;

    StateMergeElement _currentElement;

    protected override void Listen()
    {
        if (freeSpeedup)
            GamePricing.TimePriceCalculate += MakeFree;
        DelayState.OnSpeedUp += OnSpeedUp;
        Board.OnElementSelected += Follow;
        Follow(Board.SelectedElement);
    }

    protected override void StopListening()
    {
        GamePricing.TimePriceCalculate -= MakeFree;
        DelayState.OnSpeedUp -= OnSpeedUp;
        Board.OnElementSelected -= Follow;
        Follow(null);
    }

    void MakeFree(ref double price) => price = 0;

    /// <summary>There are also buttons that wake a piece which is not selected.</summary>
    void OnSpeedUp(IElement woken, int seconds)
    {
        if (seconds == int.MaxValue && woken.Board == Board)
            Complete();
    }

    void Follow(IElement selected)
    {
        _currentElement?.Machine.OnStateChange -= OnStateChange;
        _currentElement = selected as StateMergeElement;
        _currentElement?.Machine.OnStateChange += OnStateChange;
    }

    void OnStateChange(MergeElementState state)
    {
        if (state is ToolBoxState)
            Complete();
    }
}
