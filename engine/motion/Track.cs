namespace Vantor.Engine;

/// <summary>A line of a timeline. It may drive one object or component, which the player binds to it.</summary>
public class Track
{
    public string Name = "";
    public List<TrackEntry> Clips = [];

    /// <summary>What the track does with all its clips together; by default nothing.</summary>
    public virtual TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => new();
}
