namespace Vantor.Samples;

/// <summary>What a small farm stall offers to its interface: goods, the money earned, the next delivery, and the sale of the first one.</summary>
public sealed class StallSample : SceneComponent, IViewModel
{
    /// <summary>What may be delivered.</summary>
    public Sprite[] Pictures = [];
    public int SecondsBetween = 5;

    readonly TimerInfo delivery = new();

    public BDList<ILabeledIcon> Goods { get; } = new();

    public BDNumber Money { get; } = new();

    public BDTimer Delivery { get; } = new();

    /// <summary>None while there is nothing to sell.</summary>
    public BDAction Sell { get; } = new();

    protected override void WhenCreated()
    {
        for (var i = 0; i < 4; i++)
            Deliver();
        delivery.SetDefaultDuration(SecondsBetween);
        delivery.StartTimer();
        Delivery.Value = delivery;
        Delivery.OnChanged += DeliverInTime;
    }

    protected override void WhenDestroyed() => Delivery.OnChanged -= DeliverInTime;

    void DeliverInTime()
    {
        if (!delivery.IsFinished)
            return;
        Deliver();
        delivery.StartTimer();
    }

    void Deliver()
    {
        Goods.Add(new Good(Pictures[Dice.Range(0, Pictures.Length)], Dice.Range(5, 40)));
        Sell.Value = SellFirst;
    }

    void SellFirst()
    {
        Money.Value += ((Good)Goods.Value[0]).Price;
        Goods.Value.RemoveAt(0);
        if (Goods.Value.Count == 0)
            Sell.Value = null;
    }

    sealed record Good(Sprite Icon, int Price) : ILabeledIcon
    {
        public string Label => Price.ToString();
    }
}
