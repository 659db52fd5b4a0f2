/*
 * Turns events and payments into Services.Analytics.Report calls, choosing event name and
 * parameter layout by the incoming name. Until the platform's initialization is over, calls wait
 * as closures; OnPlatformInitialized then replays them through the same SetEvent and
 * SetEventPayment, or drops them if the start failed. WhenStarted handles a start that is already
 * over or subscribes to its end. SetEvent hands over to Report, which adds a second event for
 * logins and level-ups.
 */
using PlatformParameter = System.Collections.Generic.KeyValuePair<string, object>;

namespace Vantor.SDK;

/// <summary>Forwards events and payments to the analytics platform. It buffers them until the platform has started.</summary>
public class StatisticsHandleAnalytics : StatisticsHandle
{
    static readonly string[] parameterNames = ["value", "source"];

    [Description("name of the extra event after a level-up; {0} is the level")]
    public string levelFormat = "level_got_{0}";
    [Description("name of the extra event after a login; {0} is the day")]
    public string loginFormat = "DAY_{0}";

    /// <summary>
    /// Null until something is buffered, and null again once the platform's start has ended.
    /// </summary>
    Queue<Action> eventBuffer;

    public override string GetKey => "anl";

    /// <summary>
    /// An EVENT carries its real name in its first parameter: the values shop and 5 are reported as
    /// event shop with the one parameter 5. A null array is treated like an empty one.
    /// </summary>
    public override void SetEvent(string name, int level, StatParameter[] parameters)
    {
        if (!AnalyticsPlatformController.IsInitializationOver)
            BufferEvent(name, level, parameters);
        else if (AnalyticsPlatformController.IsInitializationFailed)
            return;
        else if (name != StatEvent.EVENT)
            Report(name, level, parameters);
        else if (parameters is [var realName, ..])
            Report(realName.Value, level, parameters.AsSpan(1));
        else
            EngineLog.Error("StatEvent.EVENT is used to send parameter as an independent event! It requires at least one parameter!");
    }

    /// <summary>
    /// An inapp_valid goes out as "purchase" and an ad_reward under its own name, both with the
    /// level. Other names use different keys and leave the level out.
    /// </summary>
    public override void SetEventPayment(string name, int level, string type, float price)
    {
        if (!AnalyticsPlatformController.IsInitializationOver)
            (eventBuffer ??= []).Enqueue(() => SetEventPayment(name, level, type, price));
        else if (AnalyticsPlatformController.IsInitializationFailed)
            return;
        else if (name == StatPurchaseEvent.inapp_valid || name == StatPurchaseEvent.ad_reward)
            Services.Analytics.Report(name == StatPurchaseEvent.inapp_valid ? "purchase" : name,
                [new("currency", type), new("value", (double)price), new("level", (long)level)]);
        else
            Services.Analytics.Report(name, [new("content_type", type), new("price", (double)price)]);
    }

    protected override void WhenStarted()
    {
        if (AnalyticsPlatformController.IsInitializationOver)
            OnPlatformInitialized(AnalyticsPlatformController.IsInitializationSuccessful);
        else
            AnalyticsPlatformController.OnInitialized += OnPlatformInitialized;
    }

    protected override void WhenDestroyed() => AnalyticsPlatformController.OnInitialized -= OnPlatformInitialized;

    // A method of its own, so that SetEvent allocates no closure once the platform runs.
    void BufferEvent(string name, int level, StatParameter[] parameters) => (eventBuffer ??= []).Enqueue(() => SetEvent(name, level, parameters));

    void OnPlatformInitialized(bool isSuccessful)
    {
        AnalyticsPlatformController.OnInitialized -= OnPlatformInitialized;
        // The queue is taken off the field first, so a replay that had to buffer again would fill
        // a new queue instead of changing the one being enumerated.
        var buffered = eventBuffer;
        eventBuffer = null;
        if (!isSuccessful)
            return;
        // Only the last character counts: revision "12" gives "High" and "10" gives "Cut". A null
        // or one-character revision sets neither property.
        if (CurrentBundle.revision is { Length: > 1 } revision)
        {
            Services.Analytics.SetUserProperty("build_variant", revision[^1] switch { '2' => "High", '1' => "Low", '0' => "Cut", _ => "Unknown" });
            Services.Analytics.SetUserProperty("astc_support", Device.SupportsAstc.ToString());
        }
        // A failure that TryExecute returns is logged, and the remaining calls still run.
        foreach (var replay in buffered ?? [])
            if (replay.TryExecute() is { } failure)
                EngineLog.Error(failure, this);
    }

    void Report(string name, int level, ReadOnlySpan<StatParameter> parameters)
    {
        // Without parameters the event goes out bare, so even its level is not sent.
        if (parameters.IsEmpty)
            Services.Analytics.Report(name);
        else if (name == StatEvent.REVENUE)
            Services.Analytics.Report("ad_impression", SimpleParameters(parameters));
        else if (name.StartsWith("AD_REVENUE_", StringComparison.Ordinal))
            Services.Analytics.Report(name, SimpleParameters(parameters));
        else
        {
            // For LEVEL at level 7 with parameters a, b and c, this holds four entries; the slice
            // below drops a and the level, so level_got_7 carries b and c. A single parameter
            // leaves an empty slice.
            var prefixed = ConvertToPlatformParameters(parameters, level, name.ToLowerInvariant());
            Services.Analytics.Report(name, prefixed);
            if (name == StatEvent.LOGIN)
                ReportLoginDay(parameters);
            else if (name == StatEvent.LEVEL)
                Services.Analytics.Report(string.Format(levelFormat, level), prefixed[1..^1]);
        }
    }

    void ReportLoginDay(ReadOnlySpan<StatParameter> parameters)
    {
        // Searched from the end, so the last day with a value decides. If that is not a whole
        // number, no extra event is sent and earlier ones are not tried.
        for (var i = parameters.Length - 1; i >= 0; i--)
        {
            if (parameters[i].Name != "day" || !parameters[i].HasValue)
                continue;
            if (int.TryParse(parameters[i].Value, out _))
                Services.Analytics.Report(string.Format(loginFormat, parameters[i].Value));
            return;
        }
    }

    static PlatformParameter[] SimpleParameters(ReadOnlySpan<StatParameter> parameters)
    {
        var result = new PlatformParameter[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
            result[i] = Typed(parameters[i].Name, parameters[i]);
        return result;
    }

    static PlatformParameter[] ConvertToPlatformParameters(ReadOnlySpan<StatParameter> parameters, int level, string prefix)
    {
        var result = new PlatformParameter[parameters.Length + 1];
        for (var i = 0; i < parameters.Length; i++)
        {
            // An unnamed parameter is named by its position, counting named ones too: positions 0
            // to 3 give value, source, parameter_0 and parameter_1.
            var name = parameters[i].HasName ? parameters[i].Name
                : i < parameterNames.Length ? parameterNames[i]
                : $"parameter_{i - parameterNames.Length}";
            result[i] = Typed($"{prefix}_{name}", parameters[i]);
        }
        result[^1] = new(prefix + "_level", level.ToString());
        return result;
    }

    static PlatformParameter Typed(string name, StatParameter parameter) => parameter switch
    {
        StatParameterLong integer => new(name, integer.AsLong),
        StatParameterDouble number => new(name, number.AsDouble),
        _ => new(name, parameter.Value),
    };
}
