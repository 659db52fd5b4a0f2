using System.Runtime.ExceptionServices;

namespace Vantor.SDK;

/// <summary>
/// Base of requests; <typeparamref name="TRequest"/> is the request's own class. It is sent once, with
/// <see cref="RequestManager.SendRequest{T}(T, ISender)"/>, and ends when its handler calls <see cref="Complete"/>.
/// </summary>
public abstract class Request<TRequest, THandler> : IRequest<TRequest, THandler>
    where TRequest : Request<TRequest, THandler>
    where THandler : class, IRequestHandler
{
    readonly List<IObserver<TRequest>> observers = [];
    CompositeSender tagOverride;

    public ISender Sender { get; private set; }
    public RequestState State { get; private set; }
    public RequestResult Result { get; private set; }
    public THandler Handler { get; private set; }

    public bool IsComplete => State == RequestState.Completed;
    public bool IsSuccess => Result == RequestResult.Success;

    protected virtual bool AllowNoHandlers => false;
    bool IRequest.AllowNoHandlers => AllowNoHandlers;

    public virtual void Init(ISender _sender) => Sender = _sender ?? throw new ArgumentNullException(nameof(_sender));

    public virtual bool CanBeTaken(THandler _handle) => Handler == null || Handler == _handle;

    public void OnTaken(THandler _handle)
    {
        if (Handler != null && Handler != _handle)
            throw new InvalidOperationException("Request already taken");
        Handler = _handle;
        State = RequestState.Running;
    }

    /// <summary>Ends the request and tells its observers.</summary>
    public void Complete(RequestResult _result)
    {
        if (IsComplete)
        {
            EngineLog.Error($"Request {GetType().Name} is already complete");
            return;
        }
        OnCompleted(ref _result);
        State = RequestState.Completed;
        Result = _result;
        try
        {
            TellEnd();
        }
        finally
        {
            Dispose();
        }
    }

    /// <summary>An observer that subscribes after completion is notified at once.</summary>
    public IDisposable Subscribe(IObserver<TRequest> _observer)
    {
        OnSubscribed(_observer);
        // An abandoned request also has a result, although it never completes.
        if (IsComplete || Result != RequestResult.None)
        {
            _observer.OnCompleted();
            return new DisposeAction(static () => { });
        }
        observers.Add(_observer);
        return new DisposeAction(() => observers.Remove(_observer));
    }

    /// <summary>Aborts a running request with an error.</summary>
    public virtual void Dispose()
    {
        if (State == RequestState.Running)
        {
            EngineLog.Error($"Request {GetType().Name} from {Sender} is disposed of without being completed");
            Result = RequestResult.Error;
            TellEnd();
        }
        observers.Clear();
    }

    public IEnumerable<ISenderTag> GetTags() => (tagOverride ?? Sender).GetTags();

    /// <summary>Adds tags to this request; its sender stays as it is.</summary>
    public ISender WithTags(params IEnumerable<ISenderTag> _tags)
    {
        OwnTags.AddTags(_tags);
        return this;
    }

    /// <summary>Takes tags from this request; its sender stays as it is.</summary>
    public ISender WithoutTags(params IEnumerable<ISenderTag> _tags)
    {
        OwnTags.RemoveTags(_tags);
        return this;
    }

    protected virtual void OnSubscribed(IObserver<TRequest> _observer) { }

    /// <summary>Called right before the request ends. It may change the result.</summary>
    protected virtual void OnCompleted(ref RequestResult _result) { }

    /// <summary>Tells the observers of progress.</summary>
    protected void Next()
    {
        foreach (var observer in observers.ToArray())
            observer.OnNext((TRequest)this);
    }

    CompositeSender OwnTags => tagOverride ??= new CompositeSender().AddSender(Sender);

    /// <summary>
    /// Notifies all observers before it rethrows the first exception, because a later observer may have to deliver a purchase.
    /// </summary>
    void TellEnd()
    {
        ExceptionDispatchInfo failure = null;
        foreach (var observer in observers.ToArray())
            try
            {
                observer.OnCompleted();
            }
            catch (Exception e)
            {
                failure ??= ExceptionDispatchInfo.Capture(e);
            }
        failure?.Throw();
    }
}

/// <summary>A request for handlers of its own class: `class ShowMap : Request&lt;ShowMap&gt;`.</summary>
public abstract class Request<T> : Request<T, IRequestHandler<T>>, IRequest<T> where T : Request<T>;
