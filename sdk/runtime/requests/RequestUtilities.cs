using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>Finds related requests and follows them to their end.</summary>
public static class RequestUtilities
{
    /// <summary>Returns the nearest request of that type among this request and its ancestors, or null.</summary>
    public static T FindParentRequest<T>(this IRequest _request) where T : class
    {
        for (; _request != null; _request = _request.ParentRequest)
            if (_request is T found)
                return found;
        return null;
    }

    /// <summary>Ends another request with the result of this one.</summary>
    public static IDisposable OnComplete<T>(this T _request, IRequest _completeNext) where T : class, IRequest, IObservable<T> =>
        ObservableUtilities.OnComplete(_request, ended => _completeNext.Complete(ended.Result));

    // This is not an extension method, because a callback that ignores its argument would also match the other OnComplete.
    public static IDisposable OnComplete<T>(T _request, Action<RequestResult> _onComplete) where T : class, IRequest, IObservable<T> =>
        ObservableUtilities.OnComplete(_request, ended => _onComplete(ended.Result));

    /// <summary>The callback runs at once if the task has already completed.</summary>
    [OverloadResolutionPriority(1)]
    public static async void OnComplete<T>(this Task<T> _awaitable, Action<T> _onComplete) => _onComplete(await _awaitable);

    public static async void OnComplete<T>(this Task<T> _awaitable, Action<RequestResult> _onComplete) where T : IRequest =>
        _onComplete((await _awaitable).Result);
}
