namespace Vantor.Engine;

/// <summary>One mistake in designer data: where it stands and what to do about it.</summary>
public readonly record struct DataProblem(string File, int Line, int Column, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}:{Column}: {Message}" : $"{File}: {Message}";
}
