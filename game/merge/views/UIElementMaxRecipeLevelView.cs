namespace Vantor.Game;

/// <summary>Marks the last piece of a chain.</summary>
public class UIElementMaxRecipeLevelView : UIBoardElementComponent
{
    [Description("switched on for the last piece of a chain")] public ModeSwitcher ViewSwitcher;

    protected override void OnInitialize() => Switch(ViewSwitcher, Element.Recipe?.Elements is [_, .., var last] && last == Element.Data);
}
