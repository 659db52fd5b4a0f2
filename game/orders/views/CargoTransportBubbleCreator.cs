namespace Vantor.Game;

/// <summary>A reward bubble that also looks at the building again at every event of its vehicle's animation.</summary>
public class CargoTransportBubbleCreator : DeliveryTransportBubbleCreator
{
    [Stored] AnimatorEventReciever eventReciever;

    public void ValidateBubble(string phase) => Refresh();

    protected override void Subscribe()
    {
        base.Subscribe();
        eventReciever.onEvent += ValidateBubble;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        eventReciever.onEvent -= ValidateBubble;
    }
}
