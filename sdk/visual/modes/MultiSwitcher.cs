namespace Vantor.SDK;

/// <summary>A rule of a <see cref="CustomizableSwitcher{TState, TSwitcher}"/>: the modes to set while some flags are present and others absent.</summary>
public class MultiSwitcher<T> where T : struct, Enum
{
    [Stored, Description("flags that must all be present")] T includeState;
    [Stored, Description("flags of which none may be present")] T excludeState;
    [Stored] ModeSwitcherPreset[] presets = [];

    int cachedIncludeState = -1, cachedExcludeState = -1;

    public bool IsMatch(int state)
    {
        if (cachedIncludeState == -1 || cachedExcludeState == -1)
            (cachedIncludeState, cachedExcludeState) = (Convert.ToInt32(includeState), Convert.ToInt32(excludeState));
        return (state & cachedExcludeState) == 0 && (state & cachedIncludeState) == cachedIncludeState;
    }

    public void Apply(bool force)
    {
        foreach (var preset in presets)
            preset.Apply(force);
    }
}
