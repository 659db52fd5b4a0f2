namespace Vantor.Engine;

/// <summary>What an animator does at this moment.</summary>
/// <param name="Hash">Of the state's name, by <see cref="Maths.Hash"/>; 0 for none.</param>
/// <param name="Length">Seconds that the state takes at its speed.</param>
/// <param name="NormalizedTime">How far it is: 1 after the first round, 2 after the second.</param>
public readonly record struct AnimatorState(int Hash, float Length, float NormalizedTime)
{
    public bool Is(string name) => Hash == Maths.Hash(name);
}
