/*
 * Recomputes one flag on binding, when the board's selection changes and when dragging of this
 * piece begins or ends.
 */
namespace Vantor.Game;

/// <summary>Tells binders whether the piece is of the same kind as the selected one.</summary>
public class ElementPairView : UIBoardElementComponent, IViewModel
{
    [Stored] UIElementMover mover;

    public BDBool IsSelectedThisType { get; } = new();

    protected override void OnInitialize()
    {
        Refresh();
        Element.Board.OnElementSelected += OnElementSelected;
        mover.DraggableObject.OnDragBegin += Refresh;
        mover.DraggableObject.OnDragEnd += Refresh;
    }

    /// <summary>
    /// The base class clears Element after this hook, so the board can still be reached here.
    /// </summary>
    protected override void OnDeInitialize()
    {
        Element.Board.OnElementSelected -= OnElementSelected;
        mover.DraggableObject.OnDragBegin -= Refresh;
        mover.DraggableObject.OnDragEnd -= Refresh;
    }

    void OnElementSelected(IElement selected) => Refresh();

    /// <summary>
    /// False when nothing or a BoxElement is selected, and while this piece is dragged. The
    /// selected piece matches itself.
    /// </summary>
    void Refresh() => IsSelectedThisType.Value =
        Element?.Board.SelectedElement is { } selected and not BoxElement && selected.Data == Element.Data && !mover.DraggableObject.IsDrag;
}
