/*
 * Places a small window beside a target and turns its arrow to it. A derived Init fills in the
 * content and calls OnInit, which settles the orientation and calls a SetPosition overload; they
 * all end in the one that takes four edge midpoints, where Place sets pivot and position.
 * PlaceArrow follows through CallTimeout and reads the pivot back to learn which side was chosen;
 * FitOnScreen may then shift the hint and its arrow. The hint listens for presses only while
 * enabled, but stays registered from creation to destruction.
 */
namespace Vantor.SDK;

/// <summary>
/// A small window with an arrow to what the player touched, placed on the side that has room. The next tap anywhere closes it, and does what it hits.
/// Derived classes supply the content.
/// </summary>
public class UIHint : WindowBase, IHintView
{
    [Stored, Description("what is placed")]
    RectTransform hintTransform;

    [Stored, Description("the distance from the target")]
    Vector2 cursorOffset = new(8, 8);

    [Stored, Description("points to the left, at a target on that side")]
    RectTransform arrow;

    [Stored, Description("where the arrow lies on the left edge, and on the right one")]
    Vector2 left = new(-2.5f, 22.8f), right = new(0, 22.8f);

    [Stored, Description("how far the hint may shift up and down along its target: the bounds of its pivot")]
    Vector2 pivotBounds = new(0, 1);

    [Stored, Description("the arrow is turned round by its width, not by its height, on the right edge")]
    bool horizontalFlip;

    [Stored, Description("it may also stand above or below")]
    bool useVerticalHint;
    [Stored, Description("the gap between the target and a hint that stands above or below it")] Vector2 verticalCursorOffset = new(8, 8);

    [Stored, Description("points down, at a target below")]
    RectTransform verticalArrow;
    [Stored, Description("the offset of the arrow at the hint's upper edge")] Vector2 up = new(0, 22.8f);
    [Stored, Description("the offset of the arrow at the hint's lower edge")] Vector2 down = new(0, -22.8f);
    [Stored, Description("with useVerticalHint, it is vertical whichever window is open")] bool verticalForAllCases;

    [Stored, Description("while one of these is open, it stands above or below")]
    TypeSerialized[] WindowWithVerticalView = [];

    [Stored, Description("its place among the hints that are asked")]
    int order;

    [Description("moves the hint back onto the screen where it would stick out, and slides the arrow along its edge to the target")]
    [Stored] bool keepOnScreen;

    /// <summary>What the player touched, or null.</summary>
    protected Transform touched;

    /// <summary>
    /// Where the arrow should point, without the offset and in the space of LocalPosition; Place
    /// writes it and FitOnScreen reads it later.
    /// </summary>
    Vector2 targetPoint;
    Type[] verticalUIsTypes = [];
    bool isVertical, isOrientationForce;

    public virtual bool TryDirectlyShow(Transform transform, HintData data) => Init(transform, data);

    /// <summary>Places the hint beside the target, or at the pointer if there is none, and starts waiting for the next tap.</summary>
    public virtual void OnInit(Transform _tapTarget = null)
    {
        PressGuard.MarkHint(SceneObject);
        touched = _tapTarget;
        Transform.MoveToLast();
        if (!isOrientationForce)
            isVertical = useVerticalHint && (verticalForAllCases || GUIManager.GetOpened(verticalUIsTypes) != null);
        // A RectTransform has edges to stand beside; the pointer or a world position is a single
        // point, so all four edge midpoints coincide.
        if (_tapTarget == null)
            SetPosition(new Vector3(Pointer.Position, 0));
        else if (_tapTarget is RectTransform area)
            SetPosition(area);
        else
            SetPosition(GameCamera.Camera.WorldToScreen(_tapTarget.Position));
    }

    /// <summary>Derived hints fill in their content here, or return false to refuse.</summary>
    public virtual bool Init(Transform _target, HintData _data)
    {
        // Only settles the orientation and places nothing. It has to run before OnInit, which
        // chooses an orientation itself unless one is forced here.
        isOrientationForce = _data.forceViewType != HintDispalyOption.None;
        if (isOrientationForce)
            isVertical = _data.forceViewType == HintDispalyOption.Vertical;
        return true;
    }

    /// <param name="_point">On the screen.</param>
    public void SetPosition(Vector3 _point) => SetPosition(_point, _point, _point, _point);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        PointerHub.Pressing += GiveWay;
    }

    protected override void WhenDisabled()
    {
        PointerHub.Pressing -= GiveWay;
        base.WhenDisabled();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (useVerticalHint)
            verticalUIsTypes = Array.ConvertAll(WindowWithVerticalView, TypeSerialized.GetType);
        GUIController.RegisterHint(this, order);
    }

    protected override void WhenDestroyed()
    {
        GUIController.UnregisterHint(this);
        base.WhenDestroyed();
    }

    protected override void EveryFrame()
    {
        if (PressGuard.EndsHint)
            Close();
    }

    /// <summary>While a hint is open, a request for another only closes it, so this one closes before a tap that asks for another.</summary>
    void GiveWay(SceneObject pressed)
    {
        // A press inside the hint, or on, within or around the touched target, leaves it open.
        // UIBaseHint.TryOpenHint closes the hint on a second tap on its target; closing it here
        // first would make that same tap open it again.
        if (IsOpened && !pressed.Transform.IsChildOf(Transform)
            && (touched == null || !(pressed.Transform.IsChildOf(touched) || touched.IsChildOf(pressed.Transform))))
            Close();
    }

    void SetPosition(RectTransform area)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        area.Corners(corners);
        foreach (ref var corner in corners)
            corner = GUIManager.PositionConvert(corner, CoordSpace.UISpace, CoordSpace.ScreenSpace);
        // The corners run bottom left, top left, top right, bottom right, so each neighbouring
        // pair gives the midpoint of one edge.
        SetPosition((corners[0] + corners[1]) / 2, (corners[2] + corners[3]) / 2, (corners[1] + corners[2]) / 2, (corners[0] + corners[3]) / 2);
    }

    /// <summary>Positions the hint from the midpoints of the target's edges.</summary>
    void SetPosition(Vector3 left, Vector3 right, Vector3 top, Vector3 bottom)
    {
        if (hintTransform != null)
        {
            var screen = Pointer.ScreenSize;
            // Beside the target this is also the pivot, so the hint hangs lower the higher its
            // target is: a middle at 270 of 1080 gives 0.25, which leaves a quarter of the hint
            // below that point.
            var height = Math.Clamp((left.Y + right.Y) / 2 / screen.Y, pivotBounds.X, pivotBounds.Y);
            if (isVertical)
            {
                // For a target in the lower half the pivot is 0: the hint's lower edge goes to the
                // target's top, with an offset of 8 upwards by default. In the upper half the
                // pivot is 1, the point is the target's bottom and the offset is -8.
                var pivot = new Vector2(0.5f, height < 0.5f ? 0 : 1);
                Place(Vector3.Lerp(top, bottom, pivot.Y), pivot, new(verticalCursorOffset.X, (0.5f - pivot.Y) * 2 * verticalCursorOffset.Y));
            }
            else
            {
                // In the left half the pivot is 0 at the target's right edge, and the X offset is
                // -2 * (0 - 0.5) * 8 = 8; the right half mirrors this. The Y offset changes with
                // the height: 4 at 0.25, 0 at 0.5, -4 at 0.75.
                var pivot = new Vector2((left.X + right.X) / 2 / screen.X < 0.5f ? 0 : 1, height);
                Place(Vector3.Lerp(right, left, pivot.X), pivot, -2 * (pivot - new Vector2(0.5f)) * cursorOffset);
            }
        }
        if (arrow != null)
            arrow.SceneObject.SetActive(false);
        if (useVerticalHint && verticalArrow != null)
            verticalArrow.SceneObject.SetActive(false);
        // The arrow is placed later, when the hint's size is known.
        this.CallTimeout(PlaceArrow);
    }

    void Place(Vector3 screen, Vector2 pivot, Vector2 offset)
    {
        targetPoint = GUIManager.PositionConvert(screen, CoordSpace.ScreenSpace, hintTransform);
        var point = targetPoint + offset;
        hintTransform.Pivot = pivot;
        hintTransform.LocalPosition = new(point, 0);
    }

    void PlaceArrow()
    {
        // Place has left the chosen side in the pivot: X 0 means that the target lies to the left,
        // Y 0 on a vertical hint that it lies below.
        var pivot = hintTransform != null ? hintTransform.Pivot : Vector2.Zero;
        if (arrow != null)
            arrow.SceneObject.SetActive(!isVertical);
        if (useVerticalHint && verticalArrow != null)
            verticalArrow.SceneObject.SetActive(isVertical);
        if (isVertical && verticalArrow != null)
        {
            if (pivot.Y < 0.5f)
                Put(verticalArrow, new(0.5f, 0), Vector3.One, down);
            else
                Put(verticalArrow, new(0.5f, 1), new(1, -1, 1), up);
        }
        else if (!isVertical && arrow != null)
        {
            if (pivot.X < 0.5f)
                Put(arrow, new(0, 0.5f), Vector3.One, left);
            else
                Put(arrow, new(1, 0.5f), horizontalFlip ? new(-1, 1, 1) : new(1, -1, 1), right);
        }
        if (keepOnScreen && hintTransform != null)
            FitOnScreen(isVertical ? verticalArrow : arrow);
    }

    void FitOnScreen(RectTransform tip)
    {
        const float screenMargin = 6, cornerRoom = 36;
        var screen = ((RectTransform)hintTransform.Parent).Rect;
        var body = hintTransform.Rect;
        // The bounds are for LocalPosition: with a parent from -500 to 500 and a hint from 0 to
        // 200 about its pivot, X may run from -494 to 294.
        var min = screen.Min - body.Min + new Vector2(screenMargin);
        // A hint larger than its parent would get a maximum below its minimum; raising it to the
        // minimum pins the hint there.
        var max = Vector2.Max(min, screen.Max - body.Max - new Vector2(screenMargin));
        var place = Vector2.Clamp(new(hintTransform.LocalPosition.X, hintTransform.LocalPosition.Y), min, max);
        hintTransform.LocalPosition = new(place, 0);
        if (tip == null)
            return;
        // Keeps the arrow 36 away from the corners: a side of 200 allows 64 either way from the
        // middle, and a side under 72 allows none.
        var reach = Vector2.Max(Vector2.Zero, body.Size / 2 - new Vector2(cornerRoom));
        // Put anchors the arrow at the middle of an edge, so the slide is measured from the hint's
        // centre, at the place it has after the shift.
        var slide = Vector2.Clamp(targetPoint - place - body.Center, -reach, reach);
        tip.AnchoredPosition = isVertical ? tip.AnchoredPosition with { X = slide.X } : tip.AnchoredPosition with { Y = slide.Y };
    }

    static void Put(RectTransform arrow, Vector2 anchor, Vector3 scale, Vector2 place)
    {
        arrow.AnchorMin = arrow.AnchorMax = anchor;
        arrow.LocalScale = scale;
        arrow.AnchoredPosition = place;
    }
}
