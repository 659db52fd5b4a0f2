namespace Vantor.SDK;

/// <summary>Base of all pairs of a left and a right value.</summary>
public class _Pair;
