/*
 * Sets a switcher to a mode; with force, ResetMode makes even the current mode count as a change.
 */
namespace Vantor.SDK;

/// <summary>A mode for one switcher.</summary>
public class ModeSwitcherPreset
{
    public ModeSwitcher switcher;
    public int mode;

    public void Apply(bool force)
    {
        if (!force && switcher.Mode == mode)
            return;
        switcher.ResetMode();
        switcher.Mode = mode;
    }
}
