namespace Vantor.SDK;

/// <summary>A bare point for whoever wants something with a position.</summary>
public class PosWrapper(Vector3 position) : IPositionDefine
{
    public Vector3 Position => position;
}
