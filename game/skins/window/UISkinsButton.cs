namespace Vantor.Game;

/// <summary>Opens the skins window, and counts the new skins of its owner. Without an owner it counts all of them.</summary>
public class UISkinsButton : SceneComponent, IPointerClick
{
    [Stored, Description("its owner is the entity that parentWindow shows, or without that the one that any window was last opened for")]
    bool autoDetectOwner;

    [Stored, Description("a window that has targets; may be left out")]
    WindowBase parentWindow;

    [Stored, Id(typeof(EntityDatabase)), Description("may be left out")]
    int ownerId = -1;

    [Stored, Description("without it, a tap on this object opens the window")]
    Button clickButton;

    [Stored] Text newCounter;

    [Stored, MayBeLeftOut, Description("mode 0, 1 or 2 for an owner with no, one or more skins")]
    ModeSwitcher skinAmountSwitcher;

    [Stored, Description("mode 1 while there are new skins")]
    ModeSwitcher newCounterSwitcher;

    SkinOwner owner;

    public void Init(int ownerId)
    {
        owner = SkinManager.Current.GetOwnerById(ownerId);
        Redraw();
    }

    public void OpenSkin() => WindowBase.GetElement<UISkins>().Open(owner?.Data);

    public void OnPointerClick(PointerEvent eventData)
    {
        if (clickButton == null)
            OpenSkin();
    }

    protected override void WhenCreated()
    {
        if (clickButton != null)
            clickButton.Clicks.Add(OpenSkin);
        Player.OnAfterLoaded += OnPlayerLoaded;
        if (ownerId >= 0 && Player.Current != null && Player.Current.IsLoaded)
            Init(ownerId);
        if (!autoDetectOwner)
            return;
        if (parentWindow == null)
            EntityWindowBase.OnOpenTarget += ShowOwnerOf;
        else
            parentWindow.OnThisOpened += OnParentOpened;
        if (parentWindow is IDynamicTargetedWindow changing)
            changing.OnTargetsChanged += OnTargetsChanged;
    }

    protected override void WhenEnabled()
    {
        NewSkinsObserver.OnChanged += Redraw;
        GUIManager.OnWindowClosed += OnWindowClosed;
        Redraw();
    }

    protected override void WhenDisabled()
    {
        NewSkinsObserver.OnChanged -= Redraw;
        GUIManager.OnWindowClosed -= OnWindowClosed;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= OnPlayerLoaded;
        EntityWindowBase.OnOpenTarget -= ShowOwnerOf;
        if (parentWindow != null)
            parentWindow.OnThisOpened -= OnParentOpened;
        if (parentWindow is IDynamicTargetedWindow changing)
            changing.OnTargetsChanged -= OnTargetsChanged;
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        SceneObject.SetActive(player.IsCurrent);
        if (player.IsCurrent && ownerId >= 0)
            Init(ownerId);
    }

    // Looking at a skin clears its mark without an event.
    void OnWindowClosed(WindowBase window)
    {
        if (window is UISkins)
            Redraw();
    }

    void OnParentOpened() => OnTargetsChanged((parentWindow as ITargetedWindow)?.GetTargets());

    void OnTargetsChanged(List<EntityBase> targets) => ShowOwnerOf(targets is [var first, ..] ? first : null);

    void ShowOwnerOf(EntityBase entity) => Init(entity == null ? -1 : entity.EntityData.ID);

    void Redraw()
    {
        if (!IsActiveAndEnabled)
            return;
        skinAmountSwitcher.Mode = Math.Min(owner?.Skins.Count ?? 0, 2);
        var count = owner != null ? NewSkinsObserver.Count(owner.ID) : NewSkinsObserver.Count();
        newCounterSwitcher.Mode = count > 0 ? 1 : 0;
        newCounter.text = count.ToString(CultureInfo.InvariantCulture);
    }
}
