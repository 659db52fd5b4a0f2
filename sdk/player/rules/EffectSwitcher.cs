using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>Puts looks into mode 1 while the player has an effect, else into mode 0.</summary>
public class EffectSwitcher : EffectView
{
    [Stored, Description("the looks")] ModeSwitcher swither;

    protected override void Show(bool isActive)
    {
        // All of the mode, though it may be the same.
        swither.ResetMode();
        swither.Mode = isActive ? 1 : 0;
    }
}
