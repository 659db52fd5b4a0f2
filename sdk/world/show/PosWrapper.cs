namespace Vantor.SDK;

/// <summary>Wraps a point for code that needs an object with a position.</summary>
public class PosWrapper(Vector3 position) : IPositionDefine
{
    public Vector3 Position => position;
}
