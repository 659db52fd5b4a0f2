namespace Vantor.Engine;

/// <summary>What a clip of a timeline is, as designers set it up. It makes a behaviour anew for each run.</summary>
public abstract class TrackClip
{
    /// <summary>Its natural length in seconds.</summary>
    public virtual float duration => 1;

    public virtual ClipCapabilities capabilities => ClipCapabilities.Blending;

    public abstract TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner);
}
