namespace Vantor.SDK;

public static class AdTargetExtensions
{
    /// <summary>The audiences as the table writes them, such as Payer+VIP.</summary>
    public static string GetStringValue(this AdTarget pParams) =>
        pParams == AdTarget.All ? "All"
        : pParams < 0 ? "-"
        : string.Join('+', Array.FindAll(Enum.GetValues<AdTarget>(), audience => (pParams & audience) != 0));
}
