namespace Vantor.SDK;

/// <summary>A value of one of several types.</summary>
public interface IUnion
{
    object Value { get; }

    /// <summary>Which of its types, counted from 0.</summary>
    int Index { get; }
}
