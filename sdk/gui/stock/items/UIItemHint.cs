namespace Vantor.SDK;

/// <summary>
/// The hint that explains an item, a recipe or a building: a title, a text, the picture of its source, what it is made of, a time, and buttons
/// to go there or to buy it. Asking again for the same thing closes it.
/// </summary>
public class UIItemHint : UIHint
{
    [Stored, MayBeLeftOut] Image bgSourceImage, sourceImage;
    [Stored, MayBeLeftOut] Text titleText;
    [Stored, MayBeLeftOut, Description("has a LayoutItem, whose preferred width the hint sets")] Text descriptionText;
    [Stored, MayBeLeftOut] GUIList componentsItems;
    [Stored, MayBeLeftOut] Text freeText;
    [Stored, MayBeLeftOut] SceneObject timePanel;
    [Stored, MayBeLeftOut] Text timeText, timeDescription;
    [Stored, MayBeLeftOut] Button ShowButton, purchaseButton;
    [Stored, Description("the price on the purchase button")] GUIList purchaseList;
    [Stored] float defaultWidth = 245;
    [Stored, Description("from this many characters on, the description gets wider")] float maxTextLenght = 250;
    [Stored, Description("it leaves requests without a title to the other hints")] bool needsTitle;

    WindowBase _owner;
    object previousTarget;
    HintData data;

    /// <summary>The item that it explains, or null.</summary>
    public ItemData targetItem => previousTarget is ItemData item ? item : data.targetItem;

    /// <summary>The window with which the hint closes.</summary>
    public WindowBase owner
    {
        get => _owner;
        set
        {
            if (_owner != null)
                _owner.OnThisClosed -= Close;
            _owner = value;
            if (_owner != null)
                _owner.OnThisClosed += Close;
        }
    }

    public void Init(Item myItem, Transform tapTarget = null) => Init(myItem?.Data, tapTarget);

    public void Init(ItemData myItem, Transform tapTarget = null)
    {
        if (myItem == null || !TryOpenHint(myItem, tapTarget))
            return;
        myItem.GetDecription(ItemDescription.Type.info, out var text, out var icon);
        ShowTexts(myItem.ObjectName.CapitalLocalize(), text, defaultWidth);
        ShowIcon(icon);
        SetButton(ShowButton, ItemSources.CanShow(myItem) ? () => ShowItem(myItem) : null);
        OnInit(tapTarget);
    }

    /// <summary>Shows texts that are localised already.</summary>
    public void Init(string title, string description, Sprite icon, Transform tapTarget = null, Action showAction = null)
    {
        if (!TryOpenHint(description, tapTarget))
            return;
        ShowTexts(title, description, WidthFor(description, 1.5f));
        ShowIcon(icon);
        SetButton(ShowButton, showAction);
        OnInit(tapTarget);
    }

    public void Init(EntityData entity, Transform tapTarget = null)
    {
        if (entity == null || !TryOpenHint(entity, tapTarget))
            return;
        ShowTexts(entity.ObjectName.CapitalLocalize(), (entity.ObjectName + "_info").Localize(), defaultWidth);
        OnInit(tapTarget);
    }

    /// <param name="free">Says that it costs nothing, instead of listing its components.</param>
    public void Init(ItemCraftData receipe, Transform tapTarget = null, bool free = false)
    {
        if (receipe == null || !TryOpenHint(receipe, tapTarget))
            return;
        ShowTexts(receipe.Item.Name.CapitalLocalize(), null, defaultWidth);
        freeText.SceneObject.SetActive(free);
        ShowComponents(free ? null : receipe.Components, true);
        ShowTimePanel(null, receipe.Time > 0);
        ShowDuration(receipe.Time);
        OnInit(tapTarget);
    }

    public void Init(string title, Item[] items, string description, Transform tapTarget = null)
    {
        if (items == null || !TryOpenHint(title, tapTarget))
            return;
        ShowTexts(title, description, WidthFor(description, 1));
        ShowComponents(items, true);
        OnInit(tapTarget);
    }

    public override bool TryDirectlyShow(Transform transform, HintData data) => (!needsTitle || IsAssigned(data.title)) && Init(transform, data);

    public override bool Init(Transform _target, HintData _data)
    {
        if (!TryOpenHint(_target == null ? null : _target.SceneObject, _target))
            return false;
        data = _data;
        var description = !IsAssigned(data.description) ? null : HasFlag(HintFlags.CleanDescription) ? data.description.Tag : data.description.Text;
        ShowTexts(IsAssigned(data.title) ? data.title.Text : null, description, defaultWidth * WidthFactor());
        freeText.SceneObject.SetActive(HasFlag(HintFlags.Bonus));
        ShowIcon(data.icon);
        ShowComponents(data.items, !HasFlag(HintFlags.DoNotShowOwnedCount), data.itemsCountFormat);
        SetButton(ShowButton, ActionOf(data.buttons?.Find(static _ => true)));
        ShowPurchase();

        var isRunning = data.timer != null && (HasFlag(HintFlags.TimerStopped) || data.timer() > Clocks.time);
        ShowTimePanel(data.timerDescription, isRunning);
        if (isRunning)
        {
            if (!HasFlag(HintFlags.TimerStopped))
                Clocks.OnTick += RefreshTimer;
            RefreshTimer();
        }
        OnInit(_target);
        return true;
    }

    public void HideShowButton() => ShowButton.SceneObject.SetActive(false);

    public override void OnInit(Transform _tapTarget = null)
    {
        owner = Opened.Find(window => window != this && !window.Settings.HasFlag(WindowSettings.Secondary));
        base.OnInit(_tapTarget);
    }

    public override void OnClose()
    {
        Forget();
        StopAllCoroutines();
        base.OnClose();
    }

    protected override void WhenDestroyed()
    {
        Forget();
        base.WhenDestroyed();
    }

    static bool IsAssigned(StringLocale locale) => !string.IsNullOrEmpty(locale?.Tag);

    static Action ActionOf(ButtonData button) => button == null ? null
        : !string.IsNullOrWhiteSpace(button.link) ? () => NativeTools.OpenURL(button.link)
        : () => button.action.Execute();

    static void SetText(Text label, string text)
    {
        label.SceneObject.SetActive(!string.IsNullOrWhiteSpace(text));
        label.text = text ?? "";
    }

    /// <summary>Hides the button if there is no action.</summary>
    void SetButton(Button button, Action action)
    {
        button.SceneObject.SetActive(action != null);
        button.Clicks.Clear();
        // A second tap while the hint fades out must not buy again.
        button.Clicks.Add(() =>
        {
            if (IsOpened)
                action.Execute();
        });
    }

    bool TryOpenHint(object target, Transform tapTarget)
    {
        if (!IsOpened && !CheckCanOpen())
            return false;
        if (IsOpened && ((target != null && ReferenceEquals(target, previousTarget)) || (tapTarget != null && tapTarget == touched)))
        {
            if (!PressGuard.IsLate)
                Close();
            return false;
        }
        Open();
        previousTarget = target;
        ClearContent();
        return true;
    }

    void ClearContent()
    {
        Clocks.OnTick -= RefreshTimer;
        freeText.SceneObject.SetActive(false);
        ShowButton.SceneObject.SetActive(false);
        purchaseButton.SceneObject.SetActive(false);
        ShowIcon(null);
        ShowComponents(null, false);
        ShowTimePanel(null, false);
    }

    void Forget()
    {
        owner = null;
        (previousTarget, touched, data) = (null, null, default);
        Clocks.OnTick -= RefreshTimer;
    }

    bool HasFlag(HintFlags flag) => data.flags != null && data.flags.Contains(flag);

    float WidthFactor()
    {
        var factor = 1;
        foreach (var flag in data.flags ?? [])
            factor = flag == HintFlags.WideX2 ? 2 : flag == HintFlags.WideX3 ? 3 : factor;
        return factor;
    }

    float WidthFor(string description, float growth) =>
        description == null || description.Length < maxTextLenght ? defaultWidth : defaultWidth * MathF.Sqrt(description.Length * growth / maxTextLenght);

    void ShowTexts(string title, string description, float width)
    {
        SetText(titleText, title);
        SetText(descriptionText, description);
        if (descriptionText.SceneObject.Get<LayoutItem>() is { } place)
            place.preferredWidth = width;
    }

    void ShowIcon(Sprite icon)
    {
        bgSourceImage.SceneObject.SetActive(icon != null);
        sourceImage.SceneObject.SetActive(icon != null);
        sourceImage.Sprite = icon;
    }

    void ShowComponents(ICollection<Item> items, bool showOwned, string countFormat = null)
    {
        componentsItems.SceneObject.SetActive(items?.Count > 0);
        componentsItems.ShowItems(items, showOwned);
        foreach (ItemPrefab cell in componentsItems)
            cell.Mask = countFormat ?? "";
    }

    void ShowPurchase()
    {
        if (purchaseList == null || data.purchasePrice is not { Count: > 0 } price)
            return;
        SetButton(purchaseButton, data.purchaseAction);
        purchaseList.Clear();
        for (var i = 0; i < price.Count; i++)
            purchaseList.GetItem<IconPrefab>(i).Init(price[i].Icon, price[i].Count.ToString(CultureInfo.InvariantCulture));
    }

    void ShowTimePanel(string caption, bool hasTime)
    {
        timePanel.SetActive(hasTime || !string.IsNullOrWhiteSpace(caption));
        SetText(timeDescription, caption);
        timeText.SceneObject.SetActive(hasTime);
    }

    void ShowDuration(long seconds) => timeText.text = Language.SecToTime(Math.Max(seconds, 0));

    void RefreshTimer()
    {
        // An earlier handler of the same tick may have closed the hint.
        if (data.timer != null)
            ShowDuration(HasFlag(HintFlags.TimerStopped) ? data.timer() : data.timer() - Clocks.time);
    }

    void ShowItem(ItemData item)
    {
        ItemSources.Show(item);
        Close();
    }
}
