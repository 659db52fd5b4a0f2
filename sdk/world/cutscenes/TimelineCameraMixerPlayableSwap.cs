/*
 * Replaces the game's active camera while a track plays. OnBehaviourPlay records the camera, its
 * state and the scene's border, ProcessFrame picks a clip's camera, and OnPause puts the border
 * and camera back. Switches go through SetActiveCamera, which takes null to mean the recorded
 * camera.
 */
namespace Vantor.SDK;

/// <summary>Shows the game through the camera of the clip with the greatest weight.</summary>
public class TimelineCameraMixerPlayableSwap(bool resetToOriginalState = false, bool disableCameraBounds = false) : TrackBehaviour
{
    Camera sourceCamera, currentCamera;
    GameCamera.CameraState originalState;
    GameCameraBorder defaultBorder;

    public override void OnBehaviourPlay(TimelineGraph graph)
    {
        if (GameCamera.Instance == null)
            return;
        currentCamera = sourceCamera = GameCamera.Camera;
        originalState = GameCamera.CameraState.Current;
        defaultBorder = GameCamera.Instance.SceneData.Border;
        if (disableCameraBounds)
            GameCamera.Instance.SceneData.Border = null;
    }

    public override void ProcessFrame(in TrackFrame info)
    {
        Camera target = null;
        // The strict comparison from 0 leaves out clips without weight and lets the first win a
        // tie: of 0.5 and 0.5, the earlier input is shown. With no winner, target stays null and
        // the recorded camera returns.
        float strongest = 0;
        foreach (var input in info.Inputs)
            if (input.Weight > strongest && input.Behaviour is TimelineCameraPlayable clip)
                (target, strongest) = (clip.Camera, input.Weight);
        SetActiveCamera(target);
        // This puts the view in place for when the game's own camera takes over again.
        if (target != null && GameCamera.Instance != null)
            GameCamera.Instance.SyncCamera(target, 1, true, Vector3.Zero);
    }

    public override void OnPause(TimelineGraph graph)
    {
        if (GameCamera.Instance != null)
        {
            if (resetToOriginalState)
                GameCamera.Instance.SyncCamera(originalState, true);
            GameCamera.Instance.SceneData.Border = defaultBorder;
        }
        SetActiveCamera(null);
    }

    void SetActiveCamera(Camera targetCamera)
    {
        var next = targetCamera == null ? sourceCamera : targetCamera;
        // GameCamera.Camera is assigned only when the choice changes, not on every frame.
        if (next == currentCamera)
            return;
        if (GameCamera.Instance != null)
            GameCamera.Camera = next;
        currentCamera = next;
    }
}
