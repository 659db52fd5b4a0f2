namespace Vantor.SDK;

/// <summary>The camera of a clip; null when there is none of that name.</summary>
public class TimelineCameraPlayable : TrackBehaviour
{
    public Camera Camera { get; private set; }

    public void Init(Camera targetCamera) => Camera = targetCamera;
}
