namespace Vantor.SDK;

/// <summary>How far a request has come.</summary>
public enum RequestState
{
    NotSent = 0,
    Running = 1,
    Completed = 2,
}
