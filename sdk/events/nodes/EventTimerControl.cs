/*
 * Sends one command to the timer and ends with success in the same call, so the graph does not
 * wait for the countdown.
 */
namespace Vantor.SDK;

/// <summary>Starts, stops or ends the <see cref="EventTimer"/> of the event.</summary>
public class EventTimerControl : GraphAction<EventTimer>
{
    public enum Command { Start, StartTillTomorrow, Stop, SpeedUp }

    public Command Do;

    protected override void OnExecute()
    {
        // Start is the fallback, so a value outside the enum starts the timer too.
        Action command = Do switch
        {
            Command.StartTillTomorrow => agent.StartTimerTillTomorrow,
            Command.Stop => agent.StopTimer,
            Command.SpeedUp => agent.SpeedUp,
            _ => agent.StartTimer,
        };
        command();
        End(true);
    }
}
