/*
 * Sets the same flag on each target animator and completes within Begin; nothing here sets it back
 * when the stage ends.
 */
namespace Vantor.SDK;

/// <summary>Enables or disables the animators of the targets.</summary>
public class TutorialActionBlockAnim : TutorialAction
{
    [Description("whether the targets' animators are enabled")] public bool IsEnabled = true;

    protected override void Begin()
    {
        foreach (var animator in this.TargetAnimators())
            animator.Enabled = IsEnabled;
        Complete();
    }

    protected override string Autoname() => "AllowAnim: " + IsEnabled;
}
