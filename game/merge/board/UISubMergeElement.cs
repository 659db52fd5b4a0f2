using Vantor.Game.MergeCollections;

namespace Vantor.Game;

/// <summary>A part of the merge window. It subscribes in <see cref="OnShow"/> and unsubscribes in <see cref="OnHide"/>.</summary>
public abstract class UISubMergeElement : SceneComponent
{
    UIMerge _ownerWindow;
    bool isShown;

    public UIMerge OwnerWindow => _ownerWindow != null ? _ownerWindow : _ownerWindow = SceneObject.GetAbove<UIMerge>(true);
    public MergeContext Context => OwnerWindow == null ? null : OwnerWindow.Context;

    // These three still answer in OnHide, when the context and the window may be destroyed.
    public Board Board { get; private set; }
    public Inventory Inventory { get; private set; }
    public Funnel Funnel { get; private set; }

    protected UIBoard BoardView { get; private set; }

    protected abstract void OnShow();

    protected abstract void OnHide();

    protected override void WhenEnabled()
    {
        if (Context == null)
            return;
        (Board, Inventory, Funnel, BoardView) = (Context.Board, Context.Inventory, Context.Funnel, OwnerWindow.UIBoard);
        isShown = true;
        OnShow();
    }

    protected override void WhenDisabled()
    {
        if (!isShown)
            return;
        isShown = false;
        OnHide();
    }

    /// <summary>Puts an object on the cell of a piece. Its anchor must be the upper left corner of the grid.</summary>
    protected void PlaceAt(SceneObject shown, IElement element) => ((RectTransform)shown.Transform).AnchoredPosition = BoardView.GetPositionFromLayout(element);
}
