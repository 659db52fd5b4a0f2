namespace Vantor.SDK;

public static class ExModeSwitcher
{
    /// <summary>Changes to a mode, unless it is the current one already. Nothing happens without a switcher.</summary>
    public static void Show(this ModeSwitcher switcher, int mode)
    {
        if (switcher != null && switcher.Mode != mode)
            switcher.Mode = mode;
    }
}
