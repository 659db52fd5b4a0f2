using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>
/// Callback and task helpers for observables. An object that is its own observable, such as a request, is passed as its own
/// type.
/// </summary>
public static class ObservableUtilities
{
    public static IDisposable Subscribe<T>(this IObservable<T> _observable, Action<IObservable<T>> _action,
        Action<IObservable<T>> _onComplete = null, Action<IObservable<T>, Exception> _onError = null) =>
        _observable.Subscribe(new ActionObserver<T>(_observable, _action, _onComplete, _onError));

    [OverloadResolutionPriority(1)]
    public static IDisposable Subscribe<T>(this T _observable, Action<T> _action,
        Action<T> _onComplete = null, Action<T, Exception> _onError = null) where T : IObservable<T> =>
        _observable.Subscribe(new ActionObserver<T, T>(_observable, _action, _onComplete, _onError));

    public static IDisposable OnComplete<T>(this IObservable<T> _observable, Action<IObservable<T>> _result) =>
        Subscribe(_observable, null, _result);

    [OverloadResolutionPriority(1)]
    public static IDisposable OnComplete<T>(this T _observable, Action<T> _result) where T : IObservable<T> =>
        Subscribe(_observable, null, _result);

    /// <summary>Ends when the observable does, with its error if it has one.</summary>
    public static Task AwaitComplete<T>(this IObservable<T> _observable)
    {
        var source = new TaskCompletionSource();
        _observable.Subscribe(new ActionObserver<T>(_observable, null, _ => source.TrySetResult(), (_, error) => source.TrySetException(error)));
        return source.Task;
    }
}
