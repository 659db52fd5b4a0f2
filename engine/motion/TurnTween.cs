namespace Vantor.Engine;

/// <summary>Turns its object about its own z axis, between two angles in degrees that may be several turns apart.</summary>
public sealed class TurnTween : TweenBase
{
    [Description("in degrees")] public float from, to;

    protected override void OnUpdate(float factor, bool isFinished) => Transform.LocalEuler = new(0, 0, float.Lerp(from, to, factor));
}
