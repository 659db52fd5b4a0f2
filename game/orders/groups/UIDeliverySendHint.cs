namespace Vantor.Game;

/// <summary>The choice that the send button offers, as a view model.</summary>
public class UIDeliverySendHint : SceneComponent, IUIDeliverySendHint, IViewModel
{
    public BDAction SendForced { get; } = new();
    public BDAction SendPaid { get; } = new();
    public BDBool IsVisible { get; } = new();
    public BDItem SendPrice { get; } = new();

    public void Open(Action sendForced, Action sendPaid, IItem sendPaidPrice)
    {
        PressGuard.MarkOpened();
        (IsVisible.Value, SendForced.Value, SendPaid.Value, SendPrice.Value) = (true, sendForced, sendPaid, sendPaidPrice);
    }

    public void Hide() => IsVisible.Value = false;

    protected override void WhenDisabled() => Hide();
}
