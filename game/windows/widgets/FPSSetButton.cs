/*
 * Sets the camera's target frame rate on a click and keeps the marks of all enabled choices in
 * step. The shared activeButtons list makes this work: a button joins it when enabled and leaves
 * it when disabled.
 */
namespace Vantor.Game;

/// <summary>One choice of the frame rate.</summary>
public class FPSSetButton : SceneComponent
{
    /// <summary>
    /// The 4 is only the initial capacity, not a limit.
    /// </summary>
    static readonly List<FPSSetButton> activeButtons = new(4);

    public Button Button;

    [Description("below 1 the machine decides")]
    public int TargetFPS = -1;

    [Description("shown while this is the chosen rate")]
    public Image ActiveMark;

    public void ApplyFPS()
    {
        if (GameCamera.Instance == null)
            return;
        GameCamera.Instance.TargetFPS = TargetFPS;
        PlayerPrefs.TrySave();
        foreach (var choice in activeButtons)
            choice.RefreshTick();
    }

    /// <summary>
    /// Without a camera no choice is marked.
    /// </summary>
    public void RefreshTick() => ActiveMark.SceneObject.SetActive(GameCamera.Instance != null && GameCamera.Instance.TargetFPS == TargetFPS);

    protected override void WhenEnabled()
    {
        Button.Clicks.Add(ApplyFPS);
        activeButtons.Add(this);
        RefreshTick();
    }

    protected override void WhenDisabled()
    {
        Button.Clicks.Clear();
        activeButtons.Remove(this);
    }
}
