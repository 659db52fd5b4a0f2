namespace Vantor.SDK;

/// <summary>How many of several tests must hold.</summary>
public enum MatchType
{
    All = 0,
    Any = 1,
}
