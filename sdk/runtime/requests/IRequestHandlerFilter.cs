namespace Vantor.SDK;

/// <summary>Decides whether a handler may take a request.</summary>
public interface IRequestHandlerFilter
{
    bool IsMatch(ISender _sender, IRequestHandler _handler, IRequest _request);
}
