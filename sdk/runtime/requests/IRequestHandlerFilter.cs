namespace Vantor.SDK;

/// <summary>A test of a handler for a request.</summary>
public interface IRequestHandlerFilter
{
    bool IsMatch(ISender _sender, IRequestHandler _handler, IRequest _request);
}
