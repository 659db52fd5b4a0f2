/*
 * Holds a single selected view and raises no events. Deselecting a view that is not the current
 * one changes nothing, so a late call cannot clear a newer selection.
 */
namespace Vantor.Game;

/// <summary>Remembers one selected view.</summary>
public class UIBoardSelector : SceneComponent
{
    public UIBoardElement SelectedBoardElement { get; private set; }

    public void Init() => SelectedBoardElement = null;

    public void SelectElement(UIBoardElement element) => SelectedBoardElement = element;

    public void DeselectElement(UIBoardElement element)
    {
        if (SelectedBoardElement == element)
            SelectedBoardElement = null;
    }
}
