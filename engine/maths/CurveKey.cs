namespace Vantor.Engine;

/// <summary>A point of a <see cref="Curve"/> with its slopes on both sides; an infinite slope makes a step.</summary>
public struct CurveKey(float time, float value, float slopeIn = 0, float slopeOut = 0)
{
    public float Time = time, Value = value, SlopeIn = slopeIn, SlopeOut = slopeOut;
}
