namespace Vantor.SDK;

/// <summary>An entry with several looks, such as the dots that count the pages of a window.</summary>
public class GUIModeItem : GUIItem
{
    [Stored] ModeSwitcher pointDisplayModeSwitcher;

    public void SetDisplayMode(int _mode) => pointDisplayModeSwitcher.Mode = _mode;
}
