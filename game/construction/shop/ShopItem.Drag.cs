namespace Vantor.Game;

// A drag along the list scrolls it. A drag across the list pulls the picture out, and buys when it has gone far enough.
public partial class ShopItem : IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    const float scollAxisDelta = 0.01f, dragAxisDelta = 2, Damping = 0.65f;

    /// <summary>The share of the screen that the pointer must cross.</summary>
    const float popTreshold = 0.25f;

    Coroutine returnRoutine;
    PointerEvent drag;

    public static event Action<PointerEvent> OnBeginDragItem, OnEndDragItem;

    public bool IsDragging => drag != null;

    ScrollView Scroller => window.scroller;
    bool IsBlocked => GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI) && GameCamera.CheckUIClickBlocked(SceneObject, true);

    public virtual void OnPotentialDrag(PointerEvent e) => Scroller.OnPotentialDrag(e);

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (buyByDrag)
            drag = e;
        else
            e.DragTarget = Scroller.SceneObject;
        Scroller.OnBeginDrag(e);
        OnBeginDragItem?.Invoke(e);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        Scroller.OnDrag(e);
        if (!IsDragging || !IsActive.Value || IsBlocked)
            return;
        this.StopCoroutine(ref returnRoutine);
        var offset = e.Position - e.PressPosition;
        var across = Scroller.Vertical ? 0 : 1;
        if (MathF.Abs(offset[across]) / Pointer.ScreenSize[across] >= popTreshold)
        {
            ResetDragger();
            BuyEntity(confirmAfterDrag ? true : null);
            OnEndDrag(e);
            return;
        }
        var shown = offset * scollAxisDelta;
        shown[across] = dragAxisDelta * MathF.Sign(offset[across]) * MathF.Pow(MathF.Abs(offset[across]), Damping);
        dragger.LocalPosition = new(shown, 0);
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (!IsDragging)
            return;
        Scroller.OnEndDrag(e);
        drag = null;
        if (IsActive.Value && returnRoutine == null)
            returnRoutine = StartCoroutine(ReturnDragger());
        OnEndDragItem?.Invoke(e);
    }

    // A cell that scrolls out of view is switched off and used for another entry. The list must go on scrolling.
    protected override void WhenDisabled()
    {
        if (drag is not { } e)
            return;
        drag = null;
        e.DragTarget = Scroller.SceneObject;
        OnEndDragItem?.Invoke(e);
    }

    void ResetDragger()
    {
        this.StopCoroutine(ref returnRoutine);
        if (dragger != null)
            dragger.LocalPosition = Vector3.Zero;
    }

    IEnumerator ReturnDragger()
    {
        do
        {
            dragger.LocalPosition *= 0.1f;
            yield return null;
        }
        while (dragger.LocalPosition.Length() > 0.1f);
        dragger.LocalPosition = Vector3.Zero;
        returnRoutine = null;
    }
}
