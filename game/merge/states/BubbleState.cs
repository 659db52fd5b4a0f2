namespace Vantor.Game;

/// <summary>The piece becomes one piece when it is bought, and another when its time is over.</summary>
public class BubbleState : AbstractDelayState<BubbleState>
{
    [field: Stored, Description("what it becomes when it is bought")] public ElementData Element { get; set; }
    [field: Stored, Description("what it becomes when the time is over")] public ElementData ConvertElement { get; set; }

    public void BuyElement() => CreateElementInBoard(Element);

    protected override void OnTimerEnd() => CreateElementInBoard(ConvertElement);

    void CreateElementInBoard(ElementData element) => ParrentElement.Board.Replace(ParrentElement, element.GetElementCopy());
}
