namespace Vantor.SDK;

/// <summary>
/// Gives handlers priority for matching requests: those of one class, or all if no class is set. If no handler of a handler
/// class is registered, one is created.
/// </summary>
public class RequestHandlerFilter : IRegistrable
{
    [Description("the class of the handlers that it selects; left out, any")] public TypeSerialized HandleType = new();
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
