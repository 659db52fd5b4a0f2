namespace Vantor.Engine;

/// <summary>A mistake in designer data: where it is and how to correct it.</summary>
public readonly record struct DataProblem(string File, int Line, int Column, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}:{Column}: {Message}" : $"{File}: {Message}";
}
