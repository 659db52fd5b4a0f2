namespace Vantor.SDK;

/// <summary>
/// An item cell that the player drags out of a window: a recipe, a seed or a tool. It only follows the pointer and raises events; whoever listens
/// decides what the drop means. The template is `interface/drag-cell`.
/// </summary>
public partial class DragItemPrefab : ItemPrefab, IBeginDrag, IDrag, IEndDrag
{
    public enum ItemMode : byte
    {
        Enough = 0,
        NotEnough = 1,
        Inactive = 2,
    }

    // A drag that ends closer than this to its start, in pixels, counts as cancelled.
    const float ShortestDrag = 64;

    public SceneObject BG;
    [Description("holds the moving element during a drag; left out, its own parent")] public Transform DragParent;
    [Stored, Description("without a DragParent, the moving element is drawn over the whole interface")] bool dragOnTop;
    public Text NeedLevelText;
    public SceneObject NeedLevelStar;
    public Animator DragAnim;
    public Color DefaultTextColor = Color.White;
    public bool Draggable = true;
    [Stored, Description("the animator state for a cell that returns")] string appearAnimationName = "Stop";
    [Stored, Description("the animator state for a cell that is picked up")] string stopAppearAnimationName = "StopEnd";
    [Stored, MayBeLeftOut, Description("its modes are Enough, NotEnough and Inactive, in this order")] ModeSwitcher modes;

    /// <summary>The category of the building or animal that the cell belongs to.</summary>
    [NonSerialized] public Database.Settings OwnerSettings;

    Transform DefeaultParent;
    Vector3 DefaultScale;
    int DefaultSiblingIndex;

    /// <summary>The argument is the item's id, or -1 for a basket.</summary>
    public static event Action<int> OnDragStart;

    /// <summary>Raised once for every start, with the item's id and whether the drag was cancelled.</summary>
    public static event Action<int, bool> OnDragEnd, OnAfterDragEnd;

    public bool IsDragging { get; private set; }

    public ItemMode Mode
    {
        get => (ItemMode)modes.Mode;
        set => modes.Mode = (int)value;
    }

    public override void Init()
    {
        base.Init();
        StopTimer();
    }

    public override void Deinit()
    {
        base.Deinit();
        StopTimer();
    }

    public override void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        // A redraw of the same item, for example because one was just spent, leaves it in the player's hand.
        if (entry != Entry)
            OnEndDrag(null);
        if (!IsDragging)
            ResetPosition();
        (ActionOnDrag, Recipe, RecipeItemShown, OwnerSettings) = (null, null, null, null);
        ShowLock(null, false);
        ShowOwnedSign(false);
        modes.ResetMode();
        Mode = ItemMode.NotEnough;
        base.Init(entry, color, text, isActive, true);
        // The former use may have greyed only the picture.
        SetActive(isActive);
    }

    public override void Init(ItemData entryData, double needed, double owned, bool isActive = true, bool useFontColorSettings = true)
    {
        base.Init(entryData, needed, owned, isActive, useFontColorSettings);
        Mode = needed > owned ? ItemMode.NotEnough : ItemMode.Enough;
    }

    /// <summary>Shows a picture that stands for no item, such as the basket that collects the harvest.</summary>
    public void Init(Sprite basket, Database.Settings ownerCategory, bool isActive)
    {
        Init((ItemData)null, DefaultTextColor, null, isActive);
        OwnerSettings = ownerCategory;
        (Image.Sprite, Image.Enabled) = (basket, basket != null);
    }

    public void ShowBG(bool isShown)
    {
        if (BG != null)
            BG.SetActive(isShown);
    }

    /// <summary>Shows the cell as unavailable, with a reason.</summary>
    public void SetInactiveText(string text)
    {
        Mode = ItemMode.Inactive;
        ShowLock(text, false);
    }

    public override void SetAnimSpeed(float _speed)
    {
        base.SetAnimSpeed(_speed);
        if (DragAnim != null)
            DragAnim.Speed = _speed;
    }

    public override void OnPointerDown(PointerEvent eventData)
    {
        if (showHint && !HasCustomTap)
            ShowHint();
    }

    public override void OnPointerClick(PointerEvent eventData)
    {
        if (HasCustomTap)
            base.OnPointerClick(eventData);
    }

    public virtual void OnBeginDrag(PointerEvent eventData)
    {
        if (!Active || !Draggable || IsDragging)
            return;
        HideHint();
        ShowTimeInHand(true);
        IsDragging = true;
        ClickTarget.SetParent(DragParent != null ? DragParent : dragOnTop ? GUIManager.Canvas.Transform : DefeaultParent, keepWorld: true);
        ClickTarget.MoveToLast();
        Play(DragAnim, stopAppearAnimationName);
        OnDragStart?.Invoke(EntryID);
    }

    public virtual void OnDrag(PointerEvent eventData)
    {
        if (!IsDragging)
            return;
        ClickTarget.Position = GUIManager.PositionConvert(new Vector3(eventData.Position, 0), CoordSpace.ScreenSpace, CoordSpace.UISpace);
        ActionOnDrag?.Invoke();
    }

    /// <param name="eventData">Null cancels the drag.</param>
    public virtual void OnEndDrag(PointerEvent eventData)
    {
        if (!IsDragging)
            return;
        ResetPosition();
        var id = EntryID;
        var isCanceled = eventData == null || Vector2.Distance(eventData.Position, eventData.PressPosition) < ShortestDrag;
        OnDragEnd?.Invoke(id, isCanceled);
        OnAfterDragEnd?.Invoke(id, isCanceled);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        (DefeaultParent, DefaultScale, DefaultSiblingIndex) = (ClickTarget.Parent, ClickTarget.LocalScale, ClickTarget.SiblingIndex);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        FollowClock(timerNext > 0);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        FollowClock(false);
        OnEndDrag(null);
        ClickTarget.LocalRotation = Quaternion.Identity;
    }

    static void Play(Animator animator, string state)
    {
        if (animator != null && animator.HasState(0, Maths.Hash(state)))
            animator.Play(state, 0, 0);
    }

    void ResetPosition()
    {
        IsDragging = false;
        ShowTimeInHand(false);
        ShowBG(true);
        // A cell that has never been switched on has not moved.
        if (DefeaultParent == null)
            return;
        ClickTarget.SetParent(DefeaultParent, keepWorld: false);
        ClickTarget.SiblingIndex = DefaultSiblingIndex;
        (ClickTarget.LocalPosition, ClickTarget.LocalRotation, ClickTarget.LocalScale) = (Vector3.Zero, Quaternion.Identity, DefaultScale);
        Play(DragAnim, appearAnimationName);
        Play(ItemAnim, appearAnimationName);
    }

    void ShowLock(string text, bool withStar)
    {
        if (NeedLevelStar != null)
            NeedLevelStar.SetActive(withStar);
        if (NeedLevelText == null)
            return;
        NeedLevelText.text = text ?? "";
        NeedLevelText.SceneObject.SetActive(text != null || NeedLevelText == Text);
    }
}
