namespace Vantor.SDK;

/// <summary>
/// The way to ask for a service without knowing who provides it: `await RequestManager.SendRequest(new ShowMap(), this)`.
/// </summary>
public static class RequestManager
{
    /// <summary>Registering twice changes nothing.</summary>
    public static void RegisterHandler<T>(IRequestHandler<T> _implementation) where T : class, IRequest =>
        RequestHandlerCollection<T>.RegisterHandler(_implementation);

    public static void UnregisterHandler<T>(IRequestHandler<T> _implementation) where T : class, IRequest =>
        RequestHandlerCollection<T>.UnregisterHandler(_implementation);

    /// <summary>Sends a request from any object; see <see cref="SenderBuilder"/>.</summary>
    public static Task<T> SendRequest<T>(T _request, object _sender) where T : class, IRequest =>
        SendRequest(_request, SenderBuilder.Create(_sender, []));

    /// <summary>
    /// Passes the request to the handler that is chosen for it. The task completes when the handler's own task does, which may be before the request
    /// has a result; see <see cref="RequestUtilities"/>. It never throws: a request that could not be sent or handled has the result
    /// <see cref="RequestResult.Error"/>.
    /// </summary>
    /// <param name="_sender">The sender. If it is a request, it becomes the parent of the new one.</param>
    public static async Task<T> SendRequest<T>(T _request, ISender _sender) where T : class, IRequest
    {
        if (_request.State != RequestState.NotSent)
        {
            // Every request can be observed as its own type.
            if (!_request.IsComplete)
                await ((IObservable<T>)_request).AwaitComplete();
            return _request;
        }
        try
        {
            _request.Init(_sender);
            await Take(_request);
        }
        catch (Exception e)
        {
            Fail(_request);
            EngineLog.Exception(e);
        }
        return _request;
    }

    static Task Take<T>(T request) where T : class, IRequest
    {
        var handler = typeof(T) == typeof(IRequest) ? RequestHandlerCollection.GetHandler(request) : RequestHandlerCollection<T>.GetHandler(request);
        if (handler == null)
        {
            if (!request.AllowNoHandlers)
                EngineLog.Error($"Request {typeof(T).FullName} expected a handler, but none found.");
            request.Complete(RequestResult.Unhandled);
            return Task.CompletedTask;
        }
        request.OnTaken(handler);
        return handler.TakeRequest(request);
    }

    static void Fail(IRequest request)
    {
        try
        {
            request.Complete(RequestResult.Error);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}
