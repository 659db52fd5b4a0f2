namespace Vantor.Game;

/// <summary>Lights up certain pieces while they are dragged over another piece, or another one over them.</summary>
public class UIElementOnHover : UIBoardElementComponent
{
    [Stored, Description("the pieces that light up")] List<ElementData> elementData = [];
    [Stored, Description("a tool lights up only over a piece that it can convert")] bool checkForLevelConverterAvailibilityToConvert;
    [Stored, Description("switched on while another piece is held over this one")] ModeSwitcher switcher;

    protected override void OnInitialize()
    {
        Switch(switcher, false);
        if (!elementData.Contains(Element.Data))
            return;
        Element.OnStartBeingHovered += OnHoverStarted;
        Element.OnStopBeingHovered += OnHoverStopped;
    }

    protected override void OnDeInitialize()
    {
        Element.OnStartBeingHovered -= OnHoverStarted;
        Element.OnStopBeingHovered -= OnHoverStopped;
    }

    void OnHoverStarted(IElement other) => Switch(switcher, !checkForLevelConverterAvailibilityToConvert || MergeTools.CanConvertItem(Element, other));

    void OnHoverStopped(IElement other) => Switch(switcher, false);
}
