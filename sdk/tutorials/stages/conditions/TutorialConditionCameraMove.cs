namespace Vantor.SDK;

/// <summary>Waits until the player has dragged the map. What the camera moves by itself does not count.</summary>
public class TutorialConditionCameraMove : TutorialCondition
{
    [Description("the square of the distance, in cells")]
    public float distance = 5;

    Vector3? startPosition;

    protected override void Begin()
    {
        startPosition = null;
        GameCamera.OnCameraUpdate += Measure;
        Measure();
    }

    protected override void End() => GameCamera.OnCameraUpdate -= Measure;

    void Measure()
    {
        var camera = GameCamera.Instance;
        if (camera.IsShowing)
            startPosition = null;
        else if (Vector3.DistanceSquared(camera.GetPosition(), startPosition ??= camera.GetPosition()) >= distance)
            Complete();
    }
}
