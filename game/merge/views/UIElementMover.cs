namespace Vantor.Game;

/// <summary>Turns taps and drags on the view of a piece into operations of the board, and moves the view between cells.</summary>
public class UIElementMover : UIBoardElementComponent
{
    [Stored] MoveTween _tweener;
    [Stored, MayBeLeftOut, Description("enlarges the view while it is dragged")] ScaleTween _tweenerScale;
    [Stored] DraggableUIObject _draggableUIObject;
    [Stored, MayBeLeftOut, Description("its state `drop` plays when the piece is thrown")] Animator dropAnimator;
    [Stored, Description("the seconds of a throw")] float flightDuration = 0.3f;
    [Stored, MayBeLeftOut, Description("catches the pointer, except during a throw")] Image hitArea;
    [Stored, Sound] string pickSound = "", putSound = "";

    float glideDuration;
    IElement _previous;

    public DraggableUIObject DraggableObject => _draggableUIObject;

    /// <summary>The cell under the dragged view, or null.</summary>
    public Int2? CurrentPosition { get; private set; }

    IBoard Board => Element.Board;

    /// <summary>Glides to a position on the grid. A view that is being dragged goes there after the drop.</summary>
    public void Move(Vector2 position)
    {
        _tweener.to = new Vector3(position, 0);
        if (!_draggableUIObject.IsDrag)
            TweenToPosition();
    }

    /// <summary>Flies from a position on the grid to its cell.</summary>
    public void MoveFrom(Vector2 position)
    {
        _tweener.value = new Vector3(position, 0);
        Throw();
    }

    /// <summary>Flies from another part of the window to its cell.</summary>
    public void MoveFrom(Transform origin)
    {
        Transform.Position = origin.Position;
        Throw();
    }

    public void TweenToPosition() => RunTween(glideDuration);

    protected override void WhenCreated()
    {
        glideDuration = _tweener.Duration;
        _tweener.AddFinished(() => hitArea.CatchesPointer = true);
    }

    protected override void OnInitialize()
    {
        _tweener.Enabled = _tweenerScale.Enabled = false;
        _tweener.from = _tweener.to = new Vector3(Owner.UIBoard.GetPositionFromLayout(Element), 0);
        _tweener.ResetToEnd();
        _tweenerScale.ResetToBeginning();
        hitArea.CatchesPointer = true;
        OnEnableStateChange(Element.IsEnable);
        Element.OnEnableStateChange += OnEnableStateChange;
        _draggableUIObject.OnClick += OnClick;
        _draggableUIObject.OnDragBegin += OnDragBegin;
        _draggableUIObject.OnDragInProcess += OnDrag;
        _draggableUIObject.OnDragEnd += OnDragEnd;
    }

    protected override void OnDeInitialize()
    {
        Hover(null);
        CurrentPosition = null;
        Element.OnEnableStateChange -= OnEnableStateChange;
        _draggableUIObject.OnClick -= OnClick;
        _draggableUIObject.OnDragBegin -= OnDragBegin;
        _draggableUIObject.OnDragInProcess -= OnDrag;
        _draggableUIObject.OnDragEnd -= OnDragEnd;
        _draggableUIObject.DeInit();
    }

    void Throw()
    {
        dropAnimator.Play("drop", -1, 0);
        // A piece that leaves its source must not take the next quick tap, which is meant for the source.
        hitArea.CatchesPointer = false;
        Transform.MoveToLast();
        RunTween(flightDuration);
    }

    void RunTween(float seconds)
    {
        _tweener.Duration = seconds;
        _tweener.SetStartToCurrentValue();
        _tweener.ResetToBeginning();
        _tweener.PlayForward();
    }

    void OnEnableStateChange(bool isEnabled) => _draggableUIObject.AutoDragTransform = Element.CanMove;

    void OnClick()
    {
        if (Board.SelectedElement == Element)
        {
            Element.Tap();
            return;
        }
        Board.SelectedElement = Element;
        Sound.Play(pickSound);
    }

    void OnDragBegin()
    {
        Board.SelectedElement = Element;
        _draggableUIObject.AutoDragTransform = Element.CanMove;
        if (!Element.CanMove)
            return;
        _tweener.Enabled = false;
        _tweenerScale.PlayForward();
        Sound.Play(pickSound);
    }

    void OnDrag()
    {
        if (!Element.CanMove)
            return;
        CurrentPosition = Owner.UIBoard.TryGetCeilPoint(Owner.Position, out var cell) ? cell : null;
        if (CurrentPosition != null)
            Hover(Board.GetItem(cell));
    }

    void Hover(IElement other)
    {
        if (other == Element)
            other = null;
        if (_previous != null && _previous != other)
        {
            Element.OnHover(false, _previous);
            _previous.OnHover(false, Element);
        }
        _previous = other;
        if (other == null)
            return;
        Element.OnHover(true, other);
        other.OnHover(true, Element);
    }

    void OnDragEnd()
    {
        var cell = _draggableUIObject.WasCancelled || !Element.CanMove ? null : CurrentPosition;
        CurrentPosition = null;
        Hover(null);
        _tweenerScale.PlayReverse();
        // The view glides home unless the drop gives it another cell or takes it away.
        TweenToPosition();
        if (cell != null)
            Drop(Element, cell.Value);
    }

    // The view may be bound to another piece when this returns.
    void Drop(IElement dragged, Int2 cell)
    {
        var board = dragged.Board;
        var target = board.GetItem(cell);
        if (target != null && target != dragged && target.CanDrop(dragged))
        {
            target.OnDrop(dragged);
            return;
        }
        Sound.Play(putSound);
        if (target == null)
            board.Move(dragged, cell);
        else if (target != dragged && !(dragged is LevelConverterElement tool && tool.TryConvertLevel(target)))
            board.Swap(dragged, target);
    }
}
