namespace Vantor.SDK;

/// <summary>Announces received things one after another. Each stays for some seconds, or until the player presses it or the map.</summary>
public class ItemDropInterface : WindowBase, IPointerDown, IViewModel, IItemDropInterface, IRewardWindow
{
    [Stored, MayBeLeftOut, Description("shows the icon without a binder")] protected Image itemImage;
    [Stored, Description("the seconds that an entry stays")] protected float time = 3;
    [Stored, MayBeLeftOut, Description("its modes are the display variants that reward connectors name")] protected ModeSwitcher filterSwitcher;

    /// <summary>The waiting entries. The first is the one that is shown.</summary>
    protected readonly List<QueuedItem> queue = [];

    protected Action onCloseAction;

    public static ItemDropInterface instance { get; private set; }

    public BDSprite Icon { get; } = new();
    public BDString MainLabel { get; } = new();
    public BDString SubLabel { get; } = new();

    /// <summary>
    /// The key "received_CATEGORY" where there is such a text, which says what the thing is for, or else "received_item". The player's first thing
    /// of a category may have a text of its own, "received_CATEGORY_first".
    /// </summary>
    public BDString Caption { get; } = new();

    public virtual void OnPointerDown(PointerEvent eventData) => Close();

    public virtual void Show(object entry) => AddAndShow(entry);

    public virtual void Show(object source, Sprite icon, string label = null, string subLabel = null) =>
        AddAndShow(new QueuedItem(source, icon, label, subLabel));

    public virtual void Show(Item[] items, SceneObject target, string filterID)
    {
        filterSwitcher.ResetMode();
        filterSwitcher.Mode = Math.Max(filterSwitcher.ModeIndex(filterID), 0);
        if (GUIManager.GetSpace(target) == CoordSpace.WorldSpace && GameCamera.Instance != null)
            GameCamera.Instance.ShowInstant(target.Transform.Position);
        foreach (var item in items)
            AddAndShow(item);
    }

    public override void OnOpen()
    {
        GameCamera.OnPreClick += OnMapPressed;
        this.CallTimeout(Close, time);
        LetFirstPressesThrough();
    }

    public override void OnClose()
    {
        GameCamera.OnPreClick -= OnMapPressed;
        // The next entry may open before the window has been switched off, and must get its full time.
        StopAllCoroutines();
        onCloseAction?.Invoke();
    }

    protected virtual void AddAndShow(object entry)
    {
        if (AddToQueue(entry, out var item))
            Show(item);
    }

    /// <summary>Returns false, with the waiting entry, when an equal one is in the queue.</summary>
    protected virtual bool AddToQueue(object entry, out QueuedItem item)
    {
        var index = queue.FindIndex(waiting => waiting.Equals(entry));
        if (index >= 0)
        {
            item = queue[index];
            return false;
        }
        item = entry is QueuedItem ready ? ready : Convert(entry);
        queue.Add(item);
        return true;
    }

    protected virtual void Show(QueuedItem item)
    {
        if (Payment.DidPaid)
        {
            ClearQueue();
            return;
        }
        onCloseAction = PopFromQueueAndShowNext;
        if (!IsOpened)
            OpenWindowQueued();
    }

    protected virtual QueuedItem Convert(object entry) => entry switch
    {
        DatabaseEntry data => new QueuedItem(entry, data.Icon, data.ObjectName.Localize()),
        IItem item => new QueuedItem(entry, item.Data.Icon, item.Data.ObjectName.Localize(), item.Count.ToStringShortened()),
        ILabeledIcon labeled => new QueuedItem(entry, labeled.Icon, labeled.Label),
        _ => throw new ArgumentException("Unable to handle type of type " + entry?.GetType().Name),
    };

    protected virtual void FillData(QueuedItem item)
    {
        itemImage.Sprite = item.Icon;
        Icon.Value = item.Icon;
        MainLabel.Value = item.MainLabel;
        SubLabel.Value = item.SubLabel;
        var purpose = item.Source is ItemData thing ? "received_" + thing.CategoryPath : "";
        Caption.Value = !Language.Has(purpose) ? "received_item"
            : Language.Has(purpose + "_first") && IsFirstOfCategory((ItemData)item.Source) ? purpose + "_first"
            : purpose;
    }

    static bool IsFirstOfCategory(ItemData thing) =>
        !ItemDatabase.GetWithCategory(thing.Category).ToList().Exists(other => other != thing && PlayerItems.Current.IsShownItem(other));

    protected override bool TryOpen()
    {
        if (queue.Count == 0)
            return false;
        FillData(queue[0]);
        return true;
    }

    protected override void WhenCreated()
    {
        // A derived popup beside this one has its own purpose and must not get the general announcements.
        if (instance == null || GetType() == typeof(ItemDropInterface))
            instance = this;
        Player.OnUnload += OnPlayerUnloaded;
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnPlayerUnloaded;
        GameCamera.OnPreClick -= OnMapPressed;
        Delay.RemoveQueue(this);
        base.WhenDestroyed();
    }

    void PopFromQueueAndShowNext()
    {
        if (queue.Count == 0)
            return;
        queue.RemoveAt(0);
        if (queue.Count > 0)
            Show(queue[0]);
    }

    void ClearQueue()
    {
        onCloseAction = null;
        queue.Clear();
    }

    void OnMapPressed(bool isClicksAllowed) => Close();

    void OnPlayerUnloaded(Player player)
    {
        if (player.IsCurrent)
            ClearQueue();
    }

    /// <summary>Entries are equal when their sources are.</summary>
    public struct QueuedItem(object source, Sprite icon, string mainLabel = null, string subLabel = null)
    {
        public Sprite Icon = icon;
        public string MainLabel = mainLabel;
        public string SubLabel = subLabel;
        public object Source = source;

        public override readonly bool Equals(object other) => Equals(Source, other is QueuedItem queued ? queued.Source : other);

        public override readonly int GetHashCode() => Source?.GetHashCode() ?? 0;
    }
}
