namespace Vantor.Game;

/// <summary>When the player hesitates, lets two pieces that can merge pulse and lean towards each other.</summary>
public class UIBoardPairFinder : UISubMergeElement
{
    [Stored, Description("the scales that it goes through, in order")] Vector3[] pulseScaleAnim = [Vector3.One];
    [Stored, Description("the seconds of one pulse")] float animDuration = 1;
    [Stored, Description("the seconds before the hint, and between its pulses")] float tipDelay = 3;
    [Stored, Description("the pieces also lean towards each other")] bool usePositionAnimation;

    UIBoardElement elementA, elementB;
    Coroutine hinting;

    /// <summary>Ends the hint and starts the wait for the next one.</summary>
    public void Refresh()
    {
        StopHint();
        if (BoardView.IsInited)
            hinting = StartCoroutine(Hint());
    }

    protected override void OnShow()
    {
        Board.OnElementAdded += OnChanged;
        Board.OnElementRemoved += OnChanged;
        Board.OnElementMoved += OnMoved;
        BoardView.OnInited += Refresh;
        Refresh();
    }

    protected override void OnHide()
    {
        Board.OnElementAdded -= OnChanged;
        Board.OnElementRemoved -= OnChanged;
        Board.OnElementMoved -= OnMoved;
        BoardView.OnInited -= Refresh;
        StopHint();
    }

    static void Settle(UIBoardElement view)
    {
        if (view != null && view.Element != null)
            view.GetViewComponent<ElementOffsetMover>().StopMove();
    }

    void OnChanged(IElement element) => Refresh();

    void OnMoved(IElement element, Int2 from, Int2 to) => Refresh();

    void StopHint()
    {
        this.StopCoroutine(ref hinting);
        Settle(elementA);
        Settle(elementB);
        elementA = elementB = null;
    }

    // Every change of the board restarts this, so the pair is looked for only after the wait.
    IEnumerator Hint()
    {
        var wait = Yield.Seconds(tipDelay);
        yield return wait;
        FindPair();
        if (elementA == null || elementB == null)
            yield break;
        if (usePositionAnimation)
        {
            elementA.GetViewComponent<ElementOffsetMover>().StartMove(elementB.Position);
            elementB.GetViewComponent<ElementOffsetMover>().StartMove(elementA.Position);
        }
        while (true)
        {
            elementA.GetViewComponent<UIElementScaleTweener>().TweenScale(pulseScaleAnim, animDuration);
            elementB.GetViewComponent<UIElementScaleTweener>().TweenScale(pulseScaleAnim, animDuration);
            yield return wait;
        }
    }

    void FindPair()
    {
        var pieces = Board.ToList();
        foreach (var piece in pieces)
        {
            var twins = pieces.FindAll(other => other.Data == piece.Data);
            if (twins.Count < 2 || piece.Recipe?.CanMerge(twins[0], twins[1]) != true || twins.Find(static twin => twin.IsEnable) is not { } first)
                continue;
            (elementA, elementB) = (BoardView.ViewOf(first), BoardView.ViewOf(twins.Find(twin => twin != first)));
            return;
        }
    }
}
