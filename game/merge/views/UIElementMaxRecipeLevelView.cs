namespace Vantor.Game;

/// <summary>Marks the last piece of a chain.</summary>
public class UIElementMaxRecipeLevelView : UIBoardElementComponent
{
    public ModeSwitcher ViewSwitcher;

    protected override void OnInitialize() => Switch(ViewSwitcher, Element.Recipe?.Elements is [_, .., var last] && last == Element.Data);
}
