namespace Vantor.Engine;

/// <summary>The current state of an animator.</summary>
/// <param name="Hash">The <see cref="Maths.Hash"/> of the state's name, or 0 for no state.</param>
/// <param name="Length">The seconds that the state takes at its speed.</param>
/// <param name="NormalizedTime">The progress: 1 after the first loop, 2 after the second.</param>
public readonly record struct AnimatorState(int Hash, float Length, float NormalizedTime)
{
    public bool Is(string name) => Hash == Maths.Hash(name);
}
