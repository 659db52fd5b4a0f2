/*
 * Checks trade lists for entries, giving false for a null request or list.
 */
namespace Vantor.SDK;

public static class ExITradeRequest
{
    public static bool GotRequest(this ITradeRequest _task) => _task?.Request?.Count > 0;
    public static bool GotReward(this ITradeRequest _task) => _task?.Reward?.Count > 0;
}
