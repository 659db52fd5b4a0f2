namespace Vantor.SDK;

/// <summary>How a request has ended.</summary>
public enum RequestResult
{
    None = 0,
    /// <summary>No handler took the request.</summary>
    Unhandled = 1,
    Error = 2,
    Cancelled = 3,
    Failure = 4,
    Success = 5,
}
