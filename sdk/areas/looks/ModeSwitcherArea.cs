namespace Vantor.SDK;

/// <summary>Chooses mode 0 while an area is locked and mode 1 when it is open.</summary>
public class ModeSwitcherArea : SceneComponent
{
    [Description("mode 0 while the area is locked, mode 1 when it is open")] public ModeSwitcher Switcher;
    public Area Area;

    public void OnUnlock(bool unlocked) => Switcher.Mode = unlocked ? 1 : 0;

    protected override void WhenEnabled()
    {
        if (Area != null)
            Area.OnUnlocked += OnUnlock;
    }

    protected override void WhenDisabled()
    {
        if (Area != null)
            Area.OnUnlocked -= OnUnlock;
    }
}
