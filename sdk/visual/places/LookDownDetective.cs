namespace Vantor.SDK;

/// <summary>Keeps its object upright, and as it was tilted and turned at its start.</summary>
public class LookDownDetective : LookDown
{
    Vector3 identity;

    protected override Quaternion Upright => Maths.FromEuler(identity with { Z = 0 });

    protected override void WhenStarted() => identity = Transform.Euler;
}
