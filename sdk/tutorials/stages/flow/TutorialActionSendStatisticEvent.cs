/*
 * Reports a named step to the statistics, with a value if one is given, and completes in the same
 * call.
 */
namespace Vantor.SDK;

/// <summary>Tells the analytics that the player has come this far.</summary>
public class TutorialActionSendStatisticEvent : TutorialAction
{
    [Description("the name of the step")]
    public string eventName;

    [Description("a value that is sent under the name of the step; optional")]
    public string parameterName;

    protected override void Begin()
    {
        // A parameterName that is null, empty or only spaces sends the step's name alone.
        Statistics.SetEvent(StatEvent.EVENT, string.IsNullOrWhiteSpace(parameterName) ? new StatParameter(eventName) : new StatParameter(eventName, parameterName));
        Complete();
    }
}
