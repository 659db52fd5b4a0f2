namespace Vantor.Engine;

/// <summary>Collects what players do.</summary>
public interface IAnalytics
{
    /// <summary>Returns 0 if the service is available, or else its error code.</summary>
    Task<int> Check();

    /// <summary>Switches collecting on or off.</summary>
    void Collect(bool on);

    /// <summary>Reports an event. Values are strings, integers or floating-point numbers.</summary>
    void Report(string name, params IReadOnlyList<KeyValuePair<string, object>> values);

    void SetUserProperty(string name, string value);
}
