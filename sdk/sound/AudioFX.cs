namespace Vantor.SDK;

/// <summary>Plays a sound in a cutscene. The clip is as long as the sound's first recording, and its end does not stop the sound.</summary>
public class AudioFX : TrackClip
{
    public AudioFXPlayable Settings = new();

    [Stored, Description("what in the scene it comes from: a name among the player's references, or a path below the player's object")]
    string parent = "";

    public override float duration =>
        Settings.Sound.Entry is { SubItems: [{ Clip: { } clip }, ..] } && clip != null ? clip.Length : 1;

    public override ClipCapabilities capabilities => ClipCapabilities.ClipIn;

    public override TrackBehaviour CreatePlayable(TimelineGraph graph, SceneObject owner)
    {
        var playable = StoredFields.Copy(Settings);
        playable.Init(owner.Transform, graph.Resolve<Transform>(parent));
        return playable;
    }
}
