namespace Vantor.SDK;

/// <summary>
/// A window that serves requests. <see cref="GUIManager"/> registers it. A request that the window has not ended when it closes is
/// cancelled.
/// </summary>
public interface IWindowRequestHandler<TRequest> : IRequestHandler<TRequest> where TRequest : class, IRequest
{
    bool CanOpen(TRequest _request);

    /// <param name="_window">The window that shows the request.</param>
    void Open(TRequest _request, out WindowBase _window);

    bool IRequestHandler<TRequest>.CanTakeRequest(TRequest _request) => CanOpen(_request);

    async Task IRequestHandler<TRequest>.TakeRequest(TRequest _request)
    {
        Open(_request, out var window);
        if (_request.IsComplete)
            return;
        if (window == null || !window.IsOpened)
        {
            _request.Complete(RequestResult.Error);
            return;
        }
        // A request that a cancel action sends must outlast the closed event of the request that was cancelled.
        if (window.IsInOnClose)
            await window.AwaitClose();
        if (!_request.IsComplete)
            await window.AwaitClose();
        if (!_request.IsComplete)
            _request.Complete(RequestResult.Cancelled);
    }
}
