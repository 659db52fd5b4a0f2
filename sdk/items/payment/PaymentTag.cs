namespace Vantor.SDK;

/// <summary>Names the purpose of a payment for the statistics. A string converts to it.</summary>
public class PaymentTag(string _tag) : SenderTag<PaymentTag>, IMadeFromText
{
    public static readonly PaymentTag Missing = new("Missing");

    [Stored] string tag = _tag;

    public PaymentTag() : this("") { }

    public static implicit operator PaymentTag(string _tag) => new(_tag);
    public static implicit operator string(PaymentTag _tag) => _tag?.tag;

    public string GetTag(string prefix = null) => string.IsNullOrWhiteSpace(prefix) ? tag : prefix + "_" + tag;

    public override string ToString() => tag;

    void IMadeFromText.MakeFromText(string text) => tag = text;
}
