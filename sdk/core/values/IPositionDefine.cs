namespace Vantor.SDK;

/// <summary>Something with a place in the world.</summary>
public interface IPositionDefine : IDirectConvertible<Vector3>
{
    Vector3 Position { get; }

    Vector3 IDirectConvertible<Vector3>.ConvertToValue() => Position;
}
