/*
 * Sets the price buttons and sliders to fixed values at each opening, while the toggle keeps its
 * mode.
 */
namespace Vantor.Samples;

/// <summary>Shows the shared parts of windows at work.</summary>
public sealed class PiecesWindow : WindowBase
{
    [Stored] PriceButton price, free;
    [Stored] UIValueSlider time, bar;
    [Stored] ToggleSlider toggle;

    /// <summary>
    /// Swaps the modes 0 and 1.
    /// </summary>
    public void Toggle() => toggle.Mode = 1 - toggle.Mode;

    public override void OnOpen()
    {
        price.Set(price.icon.Sprite, 250);
        free.Set(null, 0);
        time.Set(754, 1200, true);
        bar.Set(0, 50, true);
        bar.Value = 32;
    }
}
