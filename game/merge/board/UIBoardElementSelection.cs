/*
 * Places a frame on the cell of the selected piece and hides it during a drag. Selections, moves
 * and the ends of drags lead to Show, which does nothing without a selected view.
 */
namespace Vantor.Game;

/// <summary>Puts a frame on the selected piece, except while that is dragged.</summary>
public class UIBoardElementSelection : UISelectedDragListener
{
    [Stored] SceneObject selectionObject;

    public void Show()
    {
        if (Selected == null)
            return;
        PlaceAt(selectionObject, Selected.Element);
        selectionObject.SetActive(true);
    }

    public void Hide() => selectionObject.SetActive(false);

    protected override void OnShow()
    {
        base.OnShow();
        Board.OnElementMoved += OnElementMoved;
    }

    protected override void OnHide()
    {
        Board.OnElementMoved -= OnElementMoved;
        base.OnHide();
    }

    protected override void OnElementSelected(IElement element)
    {
        // The frame stays hidden if the new selection has no view. It also disappears this way in
        // OnHide, where the base class selects null.
        Hide();
        // Sets Selected and Draggable, which ShowUnlessDragged reads, so it must run before that.
        base.OnElementSelected(element);
        ShowUnlessDragged();
    }

    protected override void OnDragBegin() => Hide();

    protected override void OnDragEnd() => Show();

    void OnElementMoved(IElement element, Int2 from, Int2 to) => ShowUnlessDragged();

    void ShowUnlessDragged()
    {
        if (Draggable != null && !Draggable.IsDrag)
            Show();
    }
}
