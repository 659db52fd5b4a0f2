/*
 * Writes analytics events and user properties to the service log as text, but only while
 * collecting is switched on.
 */
namespace Vantor.Engine;

sealed class LoggedAnalytics : IAnalytics
{
    /// <summary>
    /// False until Collect(true) is called, so whatever is reported before that is dropped, not
    /// queued.
    /// </summary>
    bool collects;

    public Task<int> Check() => Task.FromResult(0);
    public void Collect(bool on) => collects = on;

    public void Report(string name, params IReadOnlyList<KeyValuePair<string, object>> values)
    {
        if (!collects)
            return;
        var text = new StringBuilder(name);
        foreach (var (key, value) in values)
            text.Append(' ').Append(key).Append('=').Append(value);
        ServiceLog.Write("analytics", text.ToString());
    }

    public void SetUserProperty(string name, string value)
    {
        if (collects)
            ServiceLog.Write("analytics", $"user {name}={value}");
    }
}
