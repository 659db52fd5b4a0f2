namespace Vantor.SDK;

public partial class Delay
{
    /// <summary>An action that waits for a moment of the clock.</summary>
    sealed record TimedElem(Moment Time, object Owner, Action Act);

    // Sorted so that the action that is due next comes last.
    static readonly List<TimedElem> callIn = [];
    static readonly Dictionary<object, Coroutine> keyedRoutines = new(ReferenceEqualityComparer.Instance);
    static bool hearsClock;

    /// <summary>
    /// Runs the action after some seconds of frame time, which stops while the game is paused. A key, compared by reference,
    /// replaces any pending call with the same key and can be used to cancel the call.
    /// </summary>
    public static void CallIn(Action action, float seconds, object key = null)
    {
        if (Queue == null)
            return;
        CancelCallIn(key);
        var routine = Queue.StartCoroutine(CallAfter(action, seconds, key));
        if (key != null)
            keyedRoutines[key] = routine;
    }

    /// <summary>Runs the action after whole seconds of the clock, which goes on while the game is suspended.</summary>
    public static void CallIn(Action action, int seconds, object key = null) => CallIn(action, TimeIn(seconds), key);

    /// <summary>Runs the action when the clock reaches a time.</summary>
    public static void CallIn(Action action, long time, object key = null) => RunAt(() => Call(action), time, key);

    /// <summary>Cancels the call with that key, and returns whether there was one.</summary>
    public static bool CancelCallIn(object key)
    {
        if (key == null)
            return false;
        var hadRoutine = keyedRoutines.Remove(key, out var routine);
        if (hadRoutine && Queue != null)
            Queue.StopCoroutine(routine);
        var index = IndexOfTimed(key);
        if (index < 0)
            return hadRoutine;
        callIn.RemoveAt(index);
        MatchClock();
        return true;
    }

    /// <summary>Whether something waits under the key.</summary>
    public static bool GotCallIn(object key) => key != null && (keyedRoutines.ContainsKey(key) || IndexOfTimed(key) >= 0);

    static long TimeIn(int seconds) => seconds < 1 ? 0 : Clocks.time + seconds;

    static int IndexOfTimed(object key)
    {
        for (var i = 0; i < callIn.Count; i++)
            if (ReferenceEquals(callIn[i].Owner, key))
                return i;
        return -1;
    }

    static IEnumerator CallAfter(Action action, float seconds, object key)
    {
        yield return seconds > 0 ? Yield.Seconds(seconds) : null;
        if (key != null)
            keyedRoutines.Remove(key);
        Call(action);
    }

    /// <summary>Runs the action inside the tick that reaches the time, or at once if the time has passed.</summary>
    static void RunAt(Action action, long time, object key)
    {
        if (Queue == null)
            return;
        CancelCallIn(key);
        if (time <= 0 || Clocks.time >= time)
        {
            action();
            return;
        }
        // It is inserted before the calls due at the same time, which were added earlier and run first.
        var index = callIn.FindIndex(other => other.Time <= time);
        callIn.Insert(index < 0 ? callIn.Count : index, new TimedElem(time, key, action));
        MatchClock();
    }

    static void RunDue()
    {
        while (callIn.Count > 0 && Clocks.time >= callIn[^1].Time)
        {
            var due = callIn[^1];
            callIn.RemoveAt(callIn.Count - 1);
            due.Act();
        }
        MatchClock();
    }

    /// <summary>Listens to the clock only while something waits for it.</summary>
    static void MatchClock()
    {
        if (hearsClock == callIn.Count > 0)
            return;
        hearsClock = !hearsClock;
        if (hearsClock)
            Clocks.OnTick += RunDue;
        else
            Clocks.OnTick -= RunDue;
    }

    static void ClearCallIn()
    {
        callIn.Clear();
        keyedRoutines.Clear();
        MatchClock();
    }
}
