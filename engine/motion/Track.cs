namespace Vantor.Engine;

/// <summary>A track of a timeline. It may drive one object or component, which the player binds to it.</summary>
public class Track
{
    public string Name = "";
    public List<TrackEntry> Clips = [];

    /// <summary>Creates the behaviour that handles all clips of the track together. The default one does nothing.</summary>
    public virtual TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new();
}
