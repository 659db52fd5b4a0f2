namespace Vantor.SDK;

/// <summary>Passes only the class of handlers that the request asks for by a <see cref="PreferredHandlerTag"/>, if it does.</summary>
public class PreferredHandlerTagFilter : IRequestHandlerFilter
{
    public bool IsMatch(ISender _sender, IRequestHandler _handler, IRequest _request) =>
        TypeSerialized.GetType(_request.FindTag<PreferredHandlerTag>()?.HandlerType) is not { } type || type.IsInstanceOfType(_handler);
}
