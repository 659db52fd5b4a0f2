namespace Vantor.Game;

/// <summary>One step of the chain in the hint window, with the arrow to the next step.</summary>
public class MergeHintItem : GUIItem
{
    [Stored] IconPrefab icon;
    [Stored, Description("their modes are the values of ItemMode")] ModeSwitcher iconMode, nextPointerMode;
    [Stored, Description("mode 1 for the piece that the window is about")] ModeSwitcher currentItemMode;

    public void Init(ElementData data, int number, ItemMode mode, ItemMode? nextMode, bool isCurrent)
    {
        iconMode.Mode = (int)mode;
        nextPointerMode.Mode = (int)(nextMode ?? ItemMode.Locked);
        currentItemMode.Mode = isCurrent ? 1 : 0;
        icon.Init(data.Icon, $"{number}");
        Init();
    }
}
