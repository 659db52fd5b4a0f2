namespace Vantor.SDK;

/// <summary>Sets mode switchers to mode 1 while the player has an effect, and otherwise to mode 0.</summary>
public class EffectSwitcher : EffectView
{
    [Stored, Description("the mode switcher to set")] ModeSwitcher swither;

    protected override void Show(bool isActive)
    {
        // The whole mode is applied again, even if it has not changed.
        swither.ResetMode();
        swither.Mode = isActive ? 1 : 0;
    }
}
