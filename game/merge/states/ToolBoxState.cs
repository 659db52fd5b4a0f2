namespace Vantor.Game;

/// <summary>The piece is a source: each tap throws a random piece into a cell near it. After its last tap it enters the next state.</summary>
public class ToolBoxState : NextState
{
    [Description("used taps come back over time")] public bool Recoverable;
    [Description("the seconds in which one tap comes back")] public int UpdateInterval;
    [Stored, Description("the price of a tap; empty for free")] List<Item> price = [];
    [Stored, Description("once it was tapped, nothing merges onto it until it starts anew")] bool blockMergeAfterTap;
    [Stored, Description("what it gives")] RandomDropBox _boxDatas = new();
    [Stored, Description("the number of taps")] int _maxElementsSpawn;

    int _currentCount;

    // The second since which the next tap is coming back, and 0 while none is.
    Moment startTime;

    public ToolBoxState() { }

    public ToolBoxState(RandomDropBox boxDatas, int maxElementsSpawn, List<IItem> price) =>
        (_boxDatas, _maxElementsSpawn, this.price) = (boxDatas, maxElementsSpawn, price?.ConvertAll(static item => item.ToItem()) ?? []);

    /// <summary>A tap on any source has given a piece, or could not be paid.</summary>
    public static event Action OnTapAccept, OnTapDecline;

    /// <summary>The new piece is on the board already.</summary>
    public event Action<IElement> OnElementCreate;

    /// <summary>A tap gave nothing because no cell is free.</summary>
    public event Action OnBoardFull;

    /// <summary>What the next tap gives, if the source can give it at all.</summary>
    public ElementData ForceElementData { get; set; }

    public IReadOnlyList<IItem> Price => price;
    public RandomDropBox BoxDatas => _boxDatas;
    public int LeftTaps => _maxElementsSpawn - _currentCount;

    /// <summary>Sets the number of used taps.</summary>
    public void ForceSetCurrentCount(int value) => _currentCount = value;

    public override void OnTap()
    {
        var board = ParrentElement.Board;
        if (_boxDatas.GetElement(ForceElementData) is not { } row)
            return;
        if (board.IsFull)
        {
            OnBoardFull?.Invoke();
            return;
        }
        var items = PlayerItems.Current;
        if (!items.RemoveItems(price, items.SceneObject, DisplayType.DoNotShow))
        {
            OnTapDecline?.Invoke();
            return;
        }
        // A lesson may force the next piece as soon as this one appears.
        ForceElementData = null;
        var element = row.Element.GetElementCopy();
        element.IsEnable = row.IsEnable;
        board.AddFromPoint(element, ParrentElement);
        _currentCount++;
        if (startTime == 0)
            startTime = Clocks.time;
        OnElementCreate?.Invoke(element);
        if (LeftTaps <= 0)
            GoToNext();
        OnTapAccept?.Invoke();
    }

    public override bool CanDrop(IElement toMerge) => !(blockMergeAfterTap && _currentCount != 0) && base.CanDrop(toMerge);

    public override void Reset() => (_currentCount, startTime) = (0, 0);

    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["count"] = _currentCount };
        if (Recoverable)
            data["startTime"] = startTime;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        _currentCount = data.Get("count", 0);
        if (!Recoverable)
            return;
        startTime = data.Get<Moment>("startTime");
        RecoverTaps();
    }

    protected override void OnInitialization()
    {
        if (Recoverable)
            Clocks.OnTick += RecoverTaps;
    }

    protected override void OnDeInitialization() => Clocks.OnTick -= RecoverTaps;

    void RecoverTaps()
    {
        if (_currentCount == 0 || UpdateInterval <= 0)
            return;
        if (startTime <= 0)
            startTime = Clocks.time;
        var regained = Math.Min((Clocks.time - startTime) / UpdateInterval, _currentCount);
        _currentCount -= (int)regained;
        startTime = _currentCount == 0 ? 0 : startTime + regained * UpdateInterval;
    }
}
