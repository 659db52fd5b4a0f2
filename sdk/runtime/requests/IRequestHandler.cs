namespace Vantor.SDK;

/// <summary>Fulfils requests of any kind.</summary>
public interface IRequestHandler
{
    bool CanTakeRequest(IRequest _request);

    /// <summary>Starts the work. The request ends when <see cref="IRequest.Complete"/> is called, now or later.</summary>
    Task TakeRequest(IRequest _request);

    /// <summary>Among handlers that can take a request, the highest one gets it.</summary>
    Delay.Priority GetHandlePriority(IRequest _request) => Delay.Priority.Normal;
}

/// <summary>Fulfils requests of one class, once it is registered with <see cref="RequestManager"/>.</summary>
public interface IRequestHandler<T> : IRequestHandler, IRegistrable where T : class, IRequest
{
    bool CanTakeRequest(T _request);

    /// <inheritdoc cref="IRequestHandler.TakeRequest"/>
    Task TakeRequest(T _request);

    /// <inheritdoc cref="IRequestHandler.GetHandlePriority"/>
    Delay.Priority GetHandlePriority(T _request) => Delay.Priority.Normal;

    bool IRequestHandler.CanTakeRequest(IRequest _request) => _request is T typed && CanTakeRequest(typed);

    Task IRequestHandler.TakeRequest(IRequest _request) => _request is T typed
        ? TakeRequest(typed)
        : throw new ArgumentException($"Request {_request} is not of type {typeof(T)}");

    Delay.Priority IRequestHandler.GetHandlePriority(IRequest _request) =>
        _request is T typed ? GetHandlePriority(typed) : Delay.Priority.Normal;

    void IRegistrable.Register() => RequestManager.RegisterHandler(this);
    void IRegistrable.Unregister() => RequestManager.UnregisterHandler(this);
}
