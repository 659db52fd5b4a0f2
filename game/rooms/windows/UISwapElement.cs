namespace Vantor.Game;

/// <summary>The icon beside an item that the player drags away to pay for its step.</summary>
public class UISwapElement : SceneComponent
{
    [Stored, Description("shows the first item of the price")] Image priceIcon;
    [Stored] Text priceText;
    [Stored, Description("shows the other items of the price; may be left out")] GUIList otherPrices;
    [Stored] DraggableIcon elementIcon;
    [Stored, Description("moves to the step's bubble; a child of offsetRoot, anchored at its lower left corner")] RectTransform movableRoot;
    [Stored, Description("the room's picture")] RectTransform roomTransform;
    [Stored, Description("is laid over the room's picture")] RectTransform offsetRoot;
    [Stored, Description("mode 1 for steps at the top of the room")] ModeSwitcher positionMode;
    [Stored] SceneObject targetCircle;
    [Stored, Description("mode 1 while the pointer is over the circle")] ModeSwitcher fillEffectSwitcher;

    readonly List<PointerHit> hits = [];

    /// <summary>Raised with whether the drag was long enough. It does not have to end in the circle.</summary>
    public event Action<bool> OnDragEnd;

    public RoomStage CurrentStep { get; private set; }

    public void Show(IRoom _room, RoomStage _step)
    {
        Hide();
        CurrentStep = _step;
        if (_step.price is [var first, .. var others])
        {
            (priceIcon.Sprite, priceText.text, priceText.Color) = (first.Icon, first.Count.ToStringShortened(), ColorOf(first));
            if (otherPrices != null)
                otherPrices.Clear(others.Length, true);
            for (var i = 0; otherPrices != null && i < others.Length; i++)
                otherPrices.GetItem<ItemPrefab>(i).Init(others[i].Data, ColorOf(others[i]), others[i].Count.ToStringShortened());
        }
        var group = _room.Data.GetGroup(_step.name);
        elementIcon.Init(group.levels[_step.level - 1].icon);
        elementIcon.OnDragEnd += DragEnd;
        elementIcon.OnDragInProcess += OnDragInProccess;
        CoverPicture();
        movableRoot.AnchoredPosition = group.bubbleNode;
        positionMode.Mode = group.cameraNode.Y >= 1 ? 1 : 0;
    }

    public void Hide()
    {
        elementIcon.OnDragEnd -= DragEnd;
        elementIcon.OnDragInProcess -= OnDragInProccess;
        fillEffectSwitcher.Mode = 0;
    }

    static Color ColorOf(Item cost) => PlayerItems.Current.CanRemoveItem(cost) ? GUIItem.StandartColor : GUIItem.BadColor;

    /// <summary>The picture is scaled and scrolled under another parent, so its size and place are copied too.</summary>
    void CoverPicture()
    {
        (offsetRoot.AnchorMax, offsetRoot.AnchorMin, offsetRoot.Pivot) = (roomTransform.AnchorMax, roomTransform.AnchorMin, roomTransform.Pivot);
        offsetRoot.SizeDelta = roomTransform.SizeDelta;
        offsetRoot.LocalScale = roomTransform.WorldScale / offsetRoot.Parent.WorldScale;
        offsetRoot.Position = roomTransform.Position;
    }

    void OnDragInProccess()
    {
        hits.Clear();
        if (PointerHub.Current != null)
            PointerHub.Current.RaycastAll(new PointerEvent(Pointer.Position), hits);
        var isOverCircle = hits.Exists(hit => hit.SceneObject == targetCircle);
        if (isOverCircle && fillEffectSwitcher.Mode == 0)
            Sound.Play("swipe");
        fillEffectSwitcher.Mode = isOverCircle ? 1 : 0;
    }

    void DragEnd(bool cancelled)
    {
        fillEffectSwitcher.Mode = 0;
        OnDragEnd.Execute(!cancelled);
    }
}
