using System.Reactive.Disposables;

namespace Vantor.SDK;

public static class TimerExtensions
{
    /// <summary>Observes the changes of one run of the timer, and completes the observer when it ends.</summary>
    public static IDisposable SubscribeOnce(this ITimer timer, IObserver<ITimer> observer)
    {
        if (timer.IsFinished)
        {
            observer.OnCompleted();
            return Disposable.Empty;
        }
        var subscription = new SingleAssignmentDisposable();
        subscription.Disposable = timer.Subscribe(changed =>
        {
            if (!changed.IsFinished)
            {
                observer.OnNext(changed);
                return;
            }
            // The subscription is disposed first, because the observer may restart the timer.
            subscription.Dispose();
            observer.OnCompleted();
        }, observer.OnError, observer.OnCompleted);
        return subscription;
    }
}
