namespace Vantor.SDK;

/// <summary>A filter of senders that designers configure.</summary>
public interface ISenderFilter
{
    bool IsMatch(ISender _sender);
}
