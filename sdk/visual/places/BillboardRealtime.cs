namespace Vantor.SDK;

/// <summary>Turns its object towards the main camera in every frame.</summary>
public class BillboardRealtime : SceneComponent
{
    [Description("sets the rotation about z to 0")] public bool NullifyZ = true;

    protected override void AfterFrame() =>
        Billboard.ApplyBillboardRotation(Transform, Camera.Main, false, false, NullifyZ, false, false);
}
