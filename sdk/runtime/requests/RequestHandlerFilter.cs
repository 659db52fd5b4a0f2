namespace Vantor.SDK;

/// <summary>
/// Moves handlers ahead of others for the requests that match: those of one class, or all when it names none. A class
/// of which no handler is registered gets a handler of its own.
/// </summary>
public class RequestHandlerFilter : IRegistrable
{
    public TypeSerialized HandleType = new();
    public Delay.Priority Priority;
    public ISenderFilter SenderFilter;
    public IRequestHandlerFilter HandlerFilter;

    public Delay.Priority GetRegisterPriority => Priority;

    public void Register() => RequestHandlerCollection.RegisterFilter(this);
    public void Unregister() => RequestHandlerCollection.UnregisterFilter(this);

    public bool IsMatchingHandler(IRequestHandler _handler) => HandleType.Type?.IsInstanceOfType(_handler) ?? true;

    public bool IsMatch(IRequestHandler _handler, IRequest _request) =>
        (SenderFilter == null || SenderFilter.IsMatch(_request.Sender))
        && (HandlerFilter == null || HandlerFilter.IsMatch(_request.Sender, _handler, _request));
}
