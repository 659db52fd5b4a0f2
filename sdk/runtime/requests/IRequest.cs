namespace Vantor.SDK;

/// <summary>
/// A request that exactly one handler fulfils. It is also a sender, so requests that a handler sends on its behalf carry its
/// tags.
/// </summary>
public interface IRequest : ISender
{
    ISender Sender { get; }

    /// <summary>The request that caused this one, or null.</summary>
    IRequest ParentRequest => Sender as IRequest;

    void Init(ISender _sender);

    RequestResult Result { get; }
    RequestState State { get; }
    bool IsComplete => State == RequestState.Completed;
    void Complete(RequestResult _result);

    /// <summary>The handler that took the request.</summary>
    IRequestHandler Handler { get; }

    /// <summary>The interface that its handlers implement.</summary>
    Type HandlerType => typeof(IRequestHandler);

    /// <summary>Whether the request may go unhandled without an error.</summary>
    bool AllowNoHandlers => false;

    bool CanBeTaken(IRequestHandler _handle);
    void OnTaken(IRequestHandler _handle);

    IEnumerable<ISenderTag> ISender.GetTags() => Sender.GetTags();
}

/// <summary>A request that tells its observers when it has ended. <typeparamref name="TRequest"/> is its own class.</summary>
public interface IRequest<TRequest, THandler> : IRequest, IDisposable, IObservable<TRequest> where THandler : class, IRequestHandler
{
    new THandler Handler { get; }

    bool CanBeTaken(THandler _handle);
    void OnTaken(THandler _handle);

    IRequestHandler IRequest.Handler => Handler;
    Type IRequest.HandlerType => typeof(THandler);
    bool IRequest.CanBeTaken(IRequestHandler _handle) => _handle is THandler typed && CanBeTaken(typed);

    void IRequest.OnTaken(IRequestHandler _handle)
    {
        if (_handle is THandler typed)
            OnTaken(typed);
    }
}

public interface IRequest<T> : IRequest<T, IRequestHandler<T>> where T : class, IRequest;
