namespace Vantor.SDK;

/// <summary>
/// An observer whose callbacks receive the observed target instead of the values. It releases them on completion.
/// </summary>
public class ActionObserver<T, TValue>(T _target, Action<T> _next = null, Action<T> _complete = null, Action<T, Exception> _onError = null)
    : IObserver<TValue>
{
    Action<T> next = _next, complete = _complete;
    Action<T, Exception> onError = _onError;

    public void OnNext(TValue value) => next?.Invoke(_target);

    public void OnError(Exception error) => onError?.Invoke(_target, error);

    public void OnCompleted()
    {
        complete?.Invoke(_target);
        (next, complete, onError) = (null, null, null);
    }
}

/// <summary>An observer whose callbacks receive the observable.</summary>
public class ActionObserver<T>(IObservable<T> _target, Action<IObservable<T>> _next = null, Action<IObservable<T>> _complete = null,
    Action<IObservable<T>, Exception> _onError = null)
    : ActionObserver<IObservable<T>, T>(_target, _next, _complete, _onError);
