namespace Vantor.Game;

/// <summary>Waits until a bubble is bought, or until its time is over. A bubble that is gone ends the wait in either case.</summary>
public class TutorialConditionOpenBubble : MergeWindowCondition
{
    [Description("it is about the selected bubble, not the first one on the board")] public bool onlySelected;
    [Description("the bubble is expected to burst, so it is not made free")] public bool byTimer;
    [Description("the bubble costs nothing meanwhile")] public bool freeSpeedup;

    BubbleElement target;
    double _defaultPriceCoef;

    protected override void Listen()
    {
        target = (onlySelected ? Board.SelectedElement : Board.Find(static element => element is BubbleElement)) as BubbleElement;
        if (target == null)
        {
            GiveUp("there is no bubble");
            return;
        }
        _defaultPriceCoef = target.PriceCoef;
        if (freeSpeedup && !byTimer)
            target.PriceCoef = 0;
        Board.OnElementRemoved += OnElementRemoved;
    }

    protected override void StopListening()
    {
        Board.OnElementRemoved -= OnElementRemoved;
        target?.PriceCoef = _defaultPriceCoef;
    }

    // The next stage begins only when the content has taken the bubble's cell.
    void OnElementRemoved(IElement element)
    {
        if (element == target)
            CompleteDelayed(-1);
    }
}
