namespace Vantor.Samples;

/// <summary>Shows the shared parts of windows at work.</summary>
public sealed class PiecesWindow : WindowBase
{
    [Stored] SpeedUpTimer timer;
    [Stored] PriceButton price, free;
    [Stored] UIValueSlider bar;
    [Stored] ToggleSlider toggle;

    public void Toggle() => toggle.Mode = 1 - toggle.Mode;

    public override void OnOpen()
    {
        timer.Show(Clocks.time + 754, 1200, () => timer.Show(Clocks.time, 1200, null));
        price.Set(price.icon.Sprite, 250);
        free.Set(null, 0);
        bar.Set(0, 50, true);
        bar.Value = 32;
    }
}
