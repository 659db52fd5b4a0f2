namespace Vantor.SDK;

/// <summary>What a stage asks of a flag.</summary>
public enum CheckType : byte
{
    No = 0,
    Yes = 1,
    Any = 2,
}
