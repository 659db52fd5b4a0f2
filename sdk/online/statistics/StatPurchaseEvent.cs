namespace Vantor.SDK;

/// <summary>The kinds of payment that <see cref="Statistics"/> reports.</summary>
public class StatPurchaseEvent : CustomEnum<string>
{
    public static readonly StatPurchaseEvent inapp_valid = new("inapp_valid"), ad_reward = new("ad_reward");

    public StatPurchaseEvent() { }
    public StatPurchaseEvent(string value) : base(value) { }
}
