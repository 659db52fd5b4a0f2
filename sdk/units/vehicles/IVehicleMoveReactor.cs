namespace Vantor.SDK;

/// <summary>A component on or below a <see cref="Vehicle"/> that is told about its drives.</summary>
public interface IVehicleMoveReactor
{
    void PathBegin(Vehicle.PathData data);
    void OnMove(Transform parent, Vector3 previous, Vector3 current, Quaternion rotation);
    void PathDone(Vehicle.PathData data);
}
