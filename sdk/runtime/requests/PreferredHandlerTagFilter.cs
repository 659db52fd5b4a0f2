namespace Vantor.SDK;

/// <summary>
/// If the request has a <see cref="PreferredHandlerTag"/>, passes only handlers of the class that the tag names.
/// </summary>
public class PreferredHandlerTagFilter : IRequestHandlerFilter
{
    public bool IsMatch(ISender _sender, IRequestHandler _handler, IRequest _request) =>
        TypeSerialized.GetType(_request.FindTag<PreferredHandlerTag>()?.HandlerType) is not { } type || type.IsInstanceOfType(_handler);
}
