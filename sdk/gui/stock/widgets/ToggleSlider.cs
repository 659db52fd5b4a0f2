namespace Vantor.SDK;

/// <summary>A switch whose knob slides. It is on in mode 1.</summary>
public class ToggleSlider : ModeSwitcher
{
    [Description("its flag \"isOn\" follows the mode")]
    [Stored, MayBeLeftOut] Animator animator;

    protected override void WhenEnabled()
    {
        OnSetMode += RefreshAnimator;
        Refresh(false);
        RefreshAnimator(Mode);
    }

    protected override void WhenDisabled() => OnSetMode -= RefreshAnimator;

    void RefreshAnimator(int mode) => animator.SetBool("isOn", mode == 1);
}
