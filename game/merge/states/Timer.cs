namespace Vantor.Game.MergeStates;

/// <summary>Counts whole seconds of the clock, also while the game is closed. It can be paused and shortened.</summary>
public class Timer : ISerializable<JsonObject>
{
    [Stored, Description("in seconds")] long _duration;

    // The seconds that had passed when the present stretch began.
    long _passTime;

    // The clock at the beginning of the present stretch, and 0 while the timer does not count.
    Moment _startTime;

    public Timer() { }

    public Timer(long duration) => _duration = duration;

    public event Action OnTimerEnd;

    /// <summary>True from the start to the end, also during a pause.</summary>
    public bool IsWork { get; private set; }

    public bool IsPause { get; private set; }
    public long EndTime => _startTime + _duration - _passTime;
    public long PassTimeNow => _passTime + (IsCounting ? Math.Max(0, Clocks.time - _startTime) : 0);
    public long LeftTime => _duration - PassTimeNow;

    /// <summary>A running timer ends at once when the new duration has passed already.</summary>
    public long Duration
    {
        get => _duration;
        set
        {
            if (_duration == value)
                return;
            _duration = value;
            if (!IsCounting)
                return;
            StopCounting();
            Start();
        }
    }

    bool IsCounting => _startTime > 0;

    /// <summary>Starts or resumes. The timer ends inside this call when its time has passed already.</summary>
    public void Start()
    {
        (IsWork, IsPause) = (true, false);
        if (IsCounting)
            return;
        if (_passTime >= _duration)
        {
            EndTimer();
            return;
        }
        _startTime = Clocks.time;
        // It waits for no condition, since the usual ones would hold it back while the board is open.
        Delay.CallInQueueLate(EndTimer, this, EndTime, []);
    }

    /// <summary>Ends the timer now. It is stopped before the event, so that a handler can start it again.</summary>
    public void EndTimer()
    {
        Stop();
        OnTimerEnd?.Invoke();
    }

    public void Stop()
    {
        StopCounting();
        (IsWork, IsPause, _passTime) = (false, false, 0);
    }

    public void Pause()
    {
        if (!IsWork || IsPause)
            return;
        IsPause = true;
        StopCounting();
        _passTime = Math.Min(_passTime, _duration);
    }

    public JsonObject Serialize()
    {
        var data = new JsonObject { ["duration"] = _duration, ["passTime"] = PassTimeNow, ["work"] = IsWork, ["pause"] = IsPause };
        if (IsWork && !IsPause)
            data["saveTime"] = Clocks.time;
        return data;
    }

    /// <summary>Adds the time since the save. The owner has to call <see cref="Start"/> afterwards.</summary>
    public void Deserialize(JsonObject data)
    {
        if (data == null)
            return;
        StopCounting();
        _duration = data.Get("duration", _duration);
        _passTime = data.Get("passTime", 0L);
        IsWork = data.Get("work", false);
        IsPause = data.Get("pause", false);
        if (IsWork && !IsPause)
            _passTime += Math.Max(0, Clocks.time - data.Get<Moment>("saveTime"));
    }

    void StopCounting()
    {
        if (!IsCounting)
            return;
        _passTime = PassTimeNow;
        _startTime = 0;
        Delay.RemoveQueue(this);
    }
}
