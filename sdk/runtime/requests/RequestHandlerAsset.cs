namespace Vantor.SDK;

/// <summary>Base of data assets that handle requests.</summary>
public abstract class RequestHandlerAsset<T> : DataAsset, IRequestHandler<T> where T : class, IRequest
{
    public abstract bool CanTakeRequest(T _request);
    public abstract Task TakeRequest(T _request);
}
