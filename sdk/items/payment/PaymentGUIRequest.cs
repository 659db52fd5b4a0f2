namespace Vantor.SDK;

/// <summary>Asks the player about a payment. Its handler completes it with Success if the player agrees and with Cancelled if not.</summary>
public class PaymentGUIRequest : PaymentRequestBase<PaymentGUIRequest>
{
    [Flags]
    public enum ContextFlags
    {
        /// <summary>The items are missing and can be bought for the price.</summary>
        NotEnoughResources = 1,
        /// <summary>The player is asked to hand over the items.</summary>
        Confirmation = 2,
    }

    public IReadOnlyList<IItem> Items { get; private init; } = [];
    public ContextFlags Flags { get; private set; }

    /// <summary>What the player can pay instead of the items.</summary>
    public IReadOnlyList<IItem> Price { get; private set; } = [];

    /// <summary>What the player gets for confirming.</summary>
    public IReadOnlyList<IItem> ConfirmRewards { get; private set; } = [];

    public PaymentRequest PaymentRequest { get; private set; }

    public static PaymentGUIRequest Create(params IEnumerable<IItem> items) => new() { Items = items.ToArray() };

    public override void Init(ISender _sender)
    {
        base.Init(_sender);
        PaymentRequest ??= this.FindParentRequest<PaymentRequest>();
    }

    public PaymentGUIRequest SetPaymentRequest(PaymentRequest paymentRequest)
    {
        PaymentRequest = paymentRequest;
        if (paymentRequest is { Sender: null })
            paymentRequest.Init(this);
        return this;
    }

    public PaymentGUIRequest AddFlags(ContextFlags flags)
    {
        Flags |= flags;
        return this;
    }

    public PaymentGUIRequest SetPrice(params IEnumerable<IItem> items)
    {
        Price = items.ToArray();
        return this;
    }

    public PaymentGUIRequest SetRewards(params IEnumerable<IItem> items)
    {
        ConfirmRewards = items.ToArray();
        return this;
    }
}
