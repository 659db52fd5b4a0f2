/*
 * Gives a TimerInfo a place in the scene, so that graphs, observers and saved games can reach it
 * through a component. The TimerInfo holds the state and does the counting, and the members here
 * pass calls on to it. Callers can exchange it through Timer, after which every member speaks for
 * the new one.
 */
namespace Vantor.SDK;

/// <summary>A countdown that is saved inside the event on its object or above it.</summary>
public class EventTimer : SceneComponent, ISerializedInEvent, IControllableTimer
{
    public const string KeyDefault = "Timer";

    [Stored] TimerInfo timer = new();

    [Stored, Description("tells the timers of one event apart in saved games")]
    string key = "";

    /// <summary>Assigning null stops the present timer and keeps it.</summary>
    public TimerInfo Timer
    {
        get => timer;
        set
        {
            // Since null never reaches the field, the members below can use the timer without a
            // check.
            if (value == null)
                timer.StopTimer();
            else
                timer = value;
        }
    }

    /// <summary>
    /// An event with several timers needs a key on each, as those left empty all answer "Timer".
    /// </summary>
    public string Key => string.IsNullOrEmpty(key) ? KeyDefault : key;
    public long EndTime => timer.EndTime;
    public int Duration => timer.Duration;
    public bool IsActive => timer.IsActive;
    public bool IsFinished => timer.IsFinished;

    public void StartTimer() => timer.StartTimer();
    public void StartTimerTillTomorrow() => timer.StartTimer(Player.TimeTillDateChange);
    public void StopTimer() => timer.StopTimer();
    public void SpeedUp() => timer.SpeedUp();
    public void SpeedUp(int timeSkipped) => timer.SpeedUp(timeSkipped);
    public IDisposable Subscribe(IObserver<ITimer> observer) => timer.Subscribe(observer);
    public JsonObject Serialize() => timer.Serialize();

    public void Deserialize(JsonObject json) => timer.Deserialize(json);

    protected override void WhenDestroyed() => timer.Dispose();
}
