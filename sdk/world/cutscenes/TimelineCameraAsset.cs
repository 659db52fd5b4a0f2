namespace Vantor.SDK;

/// <summary>A part of a cut scene, seen from a camera of the scene.</summary>
public class TimelineCameraAsset : TrackClip
{
    [Stored, Description("by its name among the player's references, or its path below the player's object")]
    string targetCamera = "";

    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner)
    {
        var clip = new TimelineCameraPlayable();
        clip.Init(graph.Resolve<Camera>(targetCamera));
        return clip;
    }
}
