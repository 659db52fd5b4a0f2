namespace Vantor.SDK;

/// <summary>Controls the game's camera during a cut scene. Each clip names a camera in the scene.</summary>
public class TimelineCameraTrack : Track
{
    public enum Modes
    {
        /// <summary>Shows the game through the cameras of the clips.</summary>
        SwapCamera = 0,

        /// <summary>Moves and zooms the game's own camera to where those are.</summary>
        SyncCamera = 1,
    }

    [Description("at its end the view is back where it was")]
    public bool ResetToOriginalState;
    public Modes Mode = Modes.SwapCamera;

    [Description("the view may leave the border of the scene")]
    public bool DisableCameraBounds = true;

    public override TrackBehaviour CreateTrackMixer(TimelineGraph graph, SceneObject owner, int inputCount) => Mode switch
    {
        Modes.SwapCamera => new TimelineCameraMixerPlayableSwap(ResetToOriginalState, DisableCameraBounds),
        Modes.SyncCamera => new TimelineCameraMixerPlayableSync(ResetToOriginalState, DisableCameraBounds),
        _ => throw new InvalidOperationException("Invalid Mode"),
    };
}
