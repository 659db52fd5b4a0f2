namespace Vantor.Engine;

/// <summary>Collects what players do.</summary>
public interface IAnalytics
{
    /// <summary>Whether the service can work here: 0 when it can, else its reason.</summary>
    Task<int> Check();

    /// <summary>Switches collecting on or off.</summary>
    void Collect(bool on);

    /// <summary>Reports an event. Values are texts, whole numbers or fractions.</summary>
    void Report(string name, params IReadOnlyList<KeyValuePair<string, object>> values);

    void SetUserProperty(string name, string value);
}
