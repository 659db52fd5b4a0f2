namespace Vantor.Engine;

/// <summary>The designer data of a timeline clip. It creates a new behaviour for each run.</summary>
public abstract class TrackClip
{
    /// <summary>Its natural length in seconds.</summary>
    public virtual float duration => 1;

    public virtual ClipCapabilities capabilities => ClipCapabilities.Blending;

    public abstract TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner);
}
