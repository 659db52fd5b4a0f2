namespace Vantor.Game;

/// <summary>A part of the merge window that follows the drags of the selected piece. A drag always selects its piece first.</summary>
public abstract class UISelectedDragListener : UISubMergeElement
{
    /// <summary>The view of the selected piece, or null.</summary>
    protected UIBoardElement Selected { get; private set; }

    /// <summary>The drag object of that view, or null.</summary>
    protected DraggableUIObject Draggable { get; private set; }

    protected override void OnShow()
    {
        Board.OnElementSelected += OnElementSelected;
        OnElementSelected(Board.SelectedElement);
    }

    protected override void OnHide()
    {
        Board.OnElementSelected -= OnElementSelected;
        OnElementSelected(null);
    }

    protected virtual void OnElementSelected(IElement element)
    {
        if (!ReferenceEquals(Draggable, null))
        {
            Draggable.OnDragBegin -= OnDragBegin;
            Draggable.OnDragInProcess -= OnDrag;
            Draggable.OnDragEnd -= OnDragEnd;
        }
        Selected = BoardView.ViewOf(element);
        Draggable = Selected == null ? null : Selected.Mover.DraggableObject;
        if (Draggable == null)
            return;
        Draggable.OnDragBegin += OnDragBegin;
        Draggable.OnDragInProcess += OnDrag;
        Draggable.OnDragEnd += OnDragEnd;
        if (Draggable.IsDrag)
            OnDragBegin();
    }

    protected virtual void OnDragBegin() { }

    protected virtual void OnDrag() { }

    /// <summary>Runs after the drop was handled. If that has merged the piece away, <see cref="Selected"/> is null by now.</summary>
    protected virtual void OnDragEnd() { }
}
