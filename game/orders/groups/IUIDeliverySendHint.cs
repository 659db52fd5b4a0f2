namespace Vantor.Game;

/// <summary>Offers the ways of sending a vehicle whose orders are not all filled.</summary>
public interface IUIDeliverySendHint
{
    /// <param name="sendForced">Sends only the filled orders. It is null when there is none.</param>
    /// <param name="sendPaid">Pays the price for the rest and sends everything.</param>
    void Open(Action sendForced, Action sendPaid, IItem sendPaidPrice);

    void Hide();
}
