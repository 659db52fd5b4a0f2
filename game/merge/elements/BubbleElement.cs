namespace Vantor.Game;

/// <summary>Holds a piece that the player may buy. When its time is over, it turns into a small gift instead.</summary>
public class BubbleElement : AbstractElementDecorator
{
    [Description("PC in the formula of the price")] public double PriceCoef = 1;
    [Stored, Description("how long it stays")] MergeStates.Timer delayTimer = new();
    [Stored, Description("what it becomes when the time is over")] ElementData _coinData;
    [Stored, Description("the price; BP is the bubble price of the piece inside")] Expression unlockPriceCount = new("BP");
    [Stored, Description("the ad tag of the video that opens it")] string bubbleAdTag = "bubble_ad";

    public BubbleElement() { }

    BubbleElement(BubbleElement source) : base(source, source.ParentElement)
    {
        delayTimer = new(source.delayTimer.Duration);
        (_coinData, unlockPriceCount, PriceCoef, bubbleAdTag) = (source._coinData, source.unlockPriceCount, source.PriceCoef, source.bubbleAdTag);
    }

    /// <summary>Raised before the content replaces the bubble.</summary>
    public static event Action<IElement> OnBubbleBuyed;

    public MergeStates.Timer DelayTimer => delayTimer;
    public string BubbleAdTag => bubbleAdTag;
    public override bool CanMove => true;

    public Item UnlockPrice => ParentElement?.Data.BubblePrice is { } price
        ? new Item(price.id, unlockPriceCount.Evaluate(new("BP", price.Count), new("PC", PriceCoef)))
        : new Item(Item.GemID, 0);

    public override bool CanDrop(IElement merged) => false;

    public override IElement Clone() => new BubbleElement(this);

    /// <summary>Call it when the player has paid. If the bubble has burst meanwhile, the player still gets its piece.</summary>
    public void BuyElement()
    {
        OnBubbleBuyed?.Invoke(this);
        var content = ParentElement;
        if (Board.Contains(this))
            CreateElementInBoard(content);
        else if (content != null)
            Board.AddOrQueue(content);
        ParentElement = null;
    }

    public override void Activate(IBoard board, IRecipe recipe)
    {
        base.Activate(board, recipe);
        delayTimer.OnTimerEnd += OnTimerEnd;
        delayTimer.Start();
    }

    public override void DeActivate()
    {
        delayTimer.OnTimerEnd -= OnTimerEnd;
        delayTimer.Stop();
        base.DeActivate();
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["t"] = delayTimer.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        delayTimer.Deserialize(data.Get<JsonObject>("t"));
    }

    void OnTimerEnd() => CreateElementInBoard(_coinData == null ? null : _coinData.GetElementCopy());

    void CreateElementInBoard(IElement element) => Board.Replace(this, element);
}
