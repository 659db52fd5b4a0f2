/*
 * Fills bound values from the player's subscription and can open itself once a condition holds. A
 * load finds the entity and starts to watch autoShowCondition; when that turns true, OpenIfDue
 * checks the rules and queues the window. OnOpen calls Init and then follows the effect events,
 * and the clock too while a subscription runs, until OnClose. An unload closes the window, drops
 * the entity and ends the watch.
 */
namespace Vantor.SDK;

/// <summary>The window of the subscription: what it gives, what it costs, and how long it still runs.</summary>
public class UISubscribe : WindowBase, IViewModel
{
    public enum Platform { Standalone = 0, Android = 1, IOS = 2, Other = 3 }

    const float ResumeDelay = 0.05f;

    [Stored, Description("left out, the player's first subscription is shown")] EntityData entitySubscribtionData;
    [Stored, Description("opens by itself when autoShowCondition becomes true")] bool autoOpen;
    [Stored] bool onceADayOnly = true, openWhileSubscribed;
    [Stored] Delay.Priority autoOpenPriority = Delay.Priority.Low;
    [Stored, Description("in seconds")] int autoOpenDelay = 3;
    [Stored] ICondition autoShowCondition;

    EntitySubscription entitySubscription;
    /// <summary>
    /// Set at each opening and saved with the player. Together with onceADayOnly it holds back
    /// automatic openings, while TryOpen does not look at it.
    /// </summary>
    readonly OfToday<bool> isShownToday = new();
    /// <summary>
    /// True while autoShowCondition is initialised and subscribed, so that a second load without an
    /// unload does not do either twice.
    /// </summary>
    bool isWatching;

    public BDEnum<SubscribeMode> Mode { get; } = new();
    public BDEnum<SubscribeMode> FirstGoodMode { get; } = new();
    public BDList<EffectData> Effects { get; } = new();
    public BDList<SubscribeGood> Goods { get; } = new();
    public BDString TimeText { get; } = new();
    public BDString PriceText { get; } = new();
    public BDEnum<Platform> LegalPanelView { get; } = new();
    public BDBool LegalPanelStatus { get; } = new();
    public BDAction LegalButton { get; } = new();
    public BDAction RestoreButton { get; } = new();

    /// <summary>
    /// The name of the runtime type, so a subclass saves under its own key, and renaming the class
    /// loses the saved flag.
    /// </summary>
    string Key => GetType().Name;

    public void Init()
    {
        var first = entitySubscription.SubscribeGoods[0].Good;
        Effects.Replace(entitySubscription.NamedEffects);
        Goods.Replace(entitySubscription.SubscribeGoods);
        Mode.Value = entitySubscription.Mode;
        // Init runs again while the window is open, so the handler is removed before it may be
        // added; otherwise each effect event would add one more call per tick.
        Clocks.OnTick -= UpdateTimer;
        if (Mode.Value != SubscribeMode.Inactive)
            Clocks.OnTick += UpdateTimer;
        PriceText.Value = first.PriceText;
        FirstGoodMode.Value = first.IsPermanent ? SubscribeMode.Permanent : SubscribeMode.Timed;
        UpdateTimer();
    }

    public void ShowHint(Transform parentItem, string info) =>
        GUIController.ShowHint(parentItem, new HintData { description = info, flags = [HintFlags.LocalizedDescription] });

    public void LegalWindow() => LegalPanelStatus.Value = !LegalPanelStatus.Value;

    /// <summary>There is no store that could restore anything.</summary>
    public void Restore() { }

    public override void OnOpen()
    {
        base.OnOpen();
        Init();
        LegalPanelView.Value = Platform.Android;
        LegalPanelStatus.Value = false;
        (LegalButton.Value, RestoreButton.Value) = (LegalWindow, Restore);
        // These take the overload with an effect, which puts the refresh off through Delay.Call.
        PlayerEffects.OnEffectStart += Init;
        PlayerEffects.OnEffectFinish += Init;
        isShownToday.Value = true;
        RemoveQueue();
    }

    public override void OnClose()
    {
        base.OnClose();
        StopFollowing();
    }

    /// <summary>
    /// Init reads the first bundle without a check, so an empty list is refused here. A single
    /// entry without a Good for this platform also keeps the window shut.
    /// </summary>
    protected override bool TryOpen() => base.TryOpen() && entitySubscription != null && entitySubscription.SubscribeGoods is { Length: > 0 } goods
        && Array.TrueForAll(goods, static entry => entry != null && entry.Good != null);

    protected virtual void OnAutoShowConditionValueChanged(ICondition condition)
    {
        if (!condition.IsTrue)
            return;
        // OpenIfDue checks the rules after the delay, so a subscription that starts during the
        // wait can still prevent the opening.
        if (autoOpenDelay < 1)
            OpenIfDue();
        else
            Delay.CallInQueueLate(OpenIfDue, this, autoOpenDelay);
    }

    protected override void WhenCreated()
    {
        PlayerData.SerializationSubscribe<JsonObject>(Key, OnSerialize, OnDeserialize);
        Player.OnLoadFinished += OnPlayerLoad;
        Player.OnUnload += OnPlayerUnload;
        base.WhenCreated();
        // A window created after the load has missed OnLoadFinished and catches up here.
        if (Player.Current != null && Player.Current.Loaded)
            OnPlayerLoad(Player.Current, false);
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(Key);
        Player.OnLoadFinished -= OnPlayerLoad;
        Player.OnUnload -= OnPlayerUnload;
        // The window can be destroyed while it is open, so the handlers are removed here too;
        // removing one that is not subscribed does nothing.
        StopFollowing();
        StopWatching();
        base.WhenDestroyed();
    }

    protected override void WhenPaused(bool isPaused)
    {
        // The null only selects the overload with an effect, which does not read its argument.
        if (!isPaused && IsOpened)
            Delay.CallIn(() => Init(null), ResumeDelay);
    }

    // An effect that has just been bought gets its time only after it has started.
    void Init(EffectData effectData) => Delay.Call(() =>
    {
        // By the time this runs, the window may have been closed or destroyed.
        if (this != null && IsOpened)
            Init();
    });

    void UpdateTimer() => TimeText.Value = entitySubscription.TimeText;

    void StopFollowing()
    {
        Clocks.OnTick -= UpdateTimer;
        PlayerEffects.OnEffectStart -= Init;
        PlayerEffects.OnEffectFinish -= Init;
    }

    JsonObject OnSerialize(Player player) => new() { ["s"] = isShownToday.Value };

    /// <summary>
    /// When the date has changed, the saved flag is ignored and the window counts as not yet shown.
    /// </summary>
    void OnDeserialize(Player player, JsonObject data) => isShownToday.Value = !player.IsDateChanged && data.Get("s", false);

    void OnPlayerLoad(Player player, bool first)
    {
        entitySubscription = EntitySubscription.Find(entitySubscribtionData);
        AutoOpeningWindow();
    }

    void OnPlayerUnload(Player player)
    {
        // Closing comes before the entity is dropped, because UpdateTimer reads it on each tick
        // while the window is open.
        Close(true);
        entitySubscription = null;
        StopWatching();
    }

    void AutoOpeningWindow()
    {
        if (!autoOpen || autoShowCondition == null || isWatching)
            return;
        isWatching = true;
        // Added before Init, so that a change raised during Init is not missed.
        autoShowCondition.OnChanged += OnAutoShowConditionValueChanged;
        autoShowCondition.Init();
    }

    void StopWatching()
    {
        if (!isWatching)
            return;
        isWatching = false;
        autoShowCondition.OnChanged -= OnAutoShowConditionValueChanged;
        autoShowCondition.DeInit();
        RemoveQueue();
    }

    void OpenIfDue()
    {
        // With the default flags, a player whose subscription effect is active, or who has seen
        // the window today, gets no automatic opening.
        if (entitySubscription != null && (openWhileSubscribed || !entitySubscription.SubscriptionEffect.IsActive) && !(onceADayOnly && isShownToday))
            OpenWindowQueued(autoOpenPriority);
    }

    void RemoveQueue()
    {
        if (autoOpen)
            Delay.RemoveQueue(this);
    }
}
