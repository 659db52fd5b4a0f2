namespace Vantor.SDK;

/// <summary>Chooses the axis along which the cameras with a tag sort their pictures.</summary>
public class TransparencySortModeFeature : SceneComponent
{
    public enum SortMode
    {
        /// <summary>Along the camera's line of sight.</summary>
        Default,

        CustomAxis,
    }

    [Stored] SortMode sortMode;

    [Stored, Description("counts in the mode CustomAxis")]
    Vector3 sortAxis = Vector3.UnitY;

    [Stored] string cameraTag = "MainCamera";

    public void ApplySettings(Camera camera)
    {
        if (camera != null)
            camera.SortAxis = sortMode == SortMode.CustomAxis ? sortAxis : Vector3.Zero;
    }

    // Cameras come and go without an event, so it looks at them before each frame is drawn.
    protected override void AfterFrame()
    {
        for (var i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i].SceneObject.Tag == cameraTag)
                ApplySettings(Camera.All[i]);
    }
}
