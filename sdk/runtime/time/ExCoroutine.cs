namespace Vantor.SDK;

/// <summary>Starts and stops the routines of components.</summary>
public static class ExCoroutine
{
    /// <summary>A running routine together with the last value of its result type that it yielded.</summary>
    public class Coroutine<T>
    {
        public Coroutine Task;
        public T Result;

        public static implicit operator Coroutine(Coroutine<T> _routine) => _routine?.Task;
    }

    /// <summary>Stops the routine and forgets its handle. False when there was none.</summary>
    public static bool StopCoroutine(this SceneComponent _component, ref Coroutine _routine)
    {
        if (_routine == null)
            return false;
        _component.StopCoroutine(_routine);
        _routine = null;
        return true;
    }

    /// <summary>Starts a routine in place of the one that the handle holds.</summary>
    public static void StartCoroutine(this SceneComponent _component, IEnumerator _enumerator, ref Coroutine _routine)
    {
        _component.StopCoroutine(ref _routine);
        _routine = _component.StartCoroutine(_enumerator);
    }

    /// <summary>Starts a routine that yields its result. Yielding such a value does not wait a frame.</summary>
    public static Coroutine<T> StartCoroutine<T>(this SceneComponent _component, IEnumerator _enumerator)
    {
        var routine = new Coroutine<T>();
        routine.Task = _component.StartCoroutine(Capture(_enumerator, routine));
        return routine;
    }

    /// <summary>Starts nothing and returns null when the component is destroyed or inactive.</summary>
    public static Coroutine StartCoroutineSafe(this SceneComponent _component, IEnumerator _enumerator) =>
        _component != null && _component.IsActiveAndEnabled ? _component.StartCoroutine(_enumerator) : null;

    /// <summary>Runs the action after some seconds of frame time, at least one frame.</summary>
    public static Coroutine CallTimeout(this SceneComponent _component, Action _action, float _seconds = 0) =>
        StartCoroutineSafe(_component, CallAfter(_action, _seconds));

    /// <summary>Runs the action after whole seconds of the clock, which goes on while the game is suspended.</summary>
    public static Coroutine CallTimeoutByClock(this SceneComponent _component, Action _action, float _seconds) =>
        StartCoroutineSafe(_component, CallAfterClock(_action, _seconds));

    static IEnumerator Capture<T>(IEnumerator enumerator, Coroutine<T> routine)
    {
        while (enumerator.MoveNext())
            if (enumerator.Current is T value)
                routine.Result = value;
            else
                yield return enumerator.Current;
    }

    static IEnumerator CallAfter(Action action, float seconds)
    {
        yield return seconds > 0 ? Yield.Seconds(seconds) : null;
        action.Execute();
    }

    static IEnumerator CallAfterClock(Action action, float seconds)
    {
        yield return null;
        if (seconds > 0)
        {
            var end = Clocks.time + (long)seconds;
            while (Clocks.time < end)
                yield return Yield.Seconds(1);
        }
        action.Execute();
    }
}
