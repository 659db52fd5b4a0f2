namespace Vantor.SDK;

/// <summary>A test of senders that designers put together.</summary>
public interface ISenderFilter
{
    bool IsMatch(ISender _sender);
}
