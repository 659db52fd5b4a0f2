namespace Vantor.Game;

/// <summary>
/// Offers to wake the first of the resting pieces, unless one is selected, whose card offers that, or something on the board wakes all for nothing.
/// </summary>
public class MergeRefreshToolboxButton : UISubMergeElement, IViewModel
{
    readonly List<IElement> _possibleElements = [];

    public BDBool IsAnyItem { get; } = new();
    public BDItem ElementToSpeedUp { get; } = new();
    public BDItem PriceForSpeedUp { get; } = new();
    public BDString RemainingTimeToRefresh { get; } = new();
    public BDAction SpeedUp { get; } = new();

    DelayState FirstRest => _possibleElements.First().StateAs<DelayState>();

    public void Refresh()
    {
        if (_possibleElements is [var first, ..])
            ElementToSpeedUp.Value = new Item(first.Data.Item, 1);
        OnTick();
    }

    public void TrySpeedUp() => FirstRest?.TryPaidSpeedUp("merge_speedup_tooolbox_regeneration_additional_button");

    protected override void OnShow()
    {
        SpeedUp.Value = TrySpeedUp;
        DelayState.Enter += OnEnter;
        DelayState.Exit += OnExit;
        Board.OnElementSelected += OnElementSelected;
        Clocks.OnTick += OnTick;
        _possibleElements.Clear();
        _possibleElements.AddRange(Board.ToList().FindAll(static element => element.IsEnable && element.StateAs<DelayState>() != null));
        Refresh();
    }

    protected override void OnHide()
    {
        DelayState.Enter -= OnEnter;
        DelayState.Exit -= OnExit;
        Board.OnElementSelected -= OnElementSelected;
        Clocks.OnTick -= OnTick;
    }

    void OnEnter(DelayState state)
    {
        if (state.ParrentElement?.Board != Board)
            return;
        _possibleElements.AddOnce<IElement>(state.ParrentElement);
        Refresh();
    }

    void OnExit(DelayState state)
    {
        if (_possibleElements.Remove(state.ParrentElement))
            Refresh();
    }

    void OnElementSelected(IElement element) => OnTick();

    void OnTick()
    {
        var rest = FirstRest;
        IsAnyItem.Value = rest != null && Board.SelectedElement.StateAs<DelayState>() == null
            && !Board.ToList().Exists(static element => element is ToolBoxSpeedUpBoosterElement);
        if (rest == null)
            return;
        PriceForSpeedUp.Value = rest.PaidSpeedUpPrice;
        RemainingTimeToRefresh.Value = Language.SecToTime(rest.DelayTimer.LeftTime);
    }
}
