namespace Vantor.SDK;

/// <summary>Moves and zooms the game's camera to a blend of where the cameras of the clips are.</summary>
public class TimelineCameraMixerPlayableSync(bool resetToOriginalState = false, bool disableCameraBounds = false) : TrackBehaviour
{
    readonly List<GameCamera.CameraState> states = [];

    /// <summary>The camera's state before the track started, or null once it has been restored.</summary>
    GameCamera.CameraState? defaultState;
    GameCameraBorder defaultBorder;

    public override void OnBehaviourPlay(TimelineGraph graph)
    {
        if (GameCamera.Instance == null)
            return;
        defaultState = GameCamera.CameraState.Current;
        defaultBorder = GameCamera.Instance.SceneData.Border;
        if (disableCameraBounds)
            GameCamera.Instance.SceneData.Border = null;
    }

    public override void ProcessFrame(in TrackFrame info)
    {
        if (GameCamera.Instance == null || (!resetToOriginalState && info.Inputs.Count == 0))
            return;
        float sum = 0;
        states.Clear();
        foreach (var input in info.Inputs)
        {
            if (input.Behaviour is not TimelineCameraPlayable clip || clip.Camera == null)
                continue;
            // The clip's camera only marks a position and a size.
            clip.Camera.Enabled = false;
            sum += input.Weight;
            if (input.Weight > 0)
                states.Add(GameCamera.CameraState.FromCamera(clip.Camera, input.Weight, Vector3.Zero));
        }
        if (sum < 1)
            states.Insert(0, defaultState ?? GameCamera.CameraState.Current);
        GameCamera.Instance.SyncCamera(states, true);
    }

    public override void OnPause(TimelineGraph graph)
    {
        if (GameCamera.Instance == null)
            return;
        GameCamera.Instance.SceneData.Border = defaultBorder;
        if (!resetToOriginalState || defaultState is not { } state)
            return;
        GameCamera.Instance.SyncCamera(state, true);
        defaultState = null;
    }
}
