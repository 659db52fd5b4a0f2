namespace Vantor.Game;

/// <summary>Shows the next reward of a queue offer, and the time that is left.</summary>
public class QueueOfferView : LimitedOfferView<QueueOffer>, IViewModel
{
    public BDList<Item> Rewards { get; } = new();
    public BDString Time { get; } = new();

    public override void Init(ILimitedOffer offer)
    {
        base.Init(offer);
        Rewards.Replace(this.offer.CurrentElement?.Rewards ?? []);
        OnTick();
        Clocks.OnTick += OnTick;
    }

    public override void Deinit()
    {
        Clocks.OnTick -= OnTick;
        base.Deinit();
    }

    void OnTick() => Time.Value = Language.SecToTime(offer.SecondsLeft);
}
