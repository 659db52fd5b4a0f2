/*
 * Listens to a condition while a player is loaded, and queues the rating window some seconds after
 * it comes true. OnPlayerLoaded connects the condition, and OnPlayerUnload disconnects it and
 * drops a call that still waits. didVote and shownToday block further offers, and both travel
 * through Serialize and Deserialize under one save key. While the window is open, the buttons and
 * a starting tutorial all end in Close, and OnClose may lead on to the store.
 */
namespace Vantor.Game;

/// <summary>Asks the player to rate the game. It offers itself once in a profile, when its condition becomes true.</summary>
public class UIVoteInterface : WindowBase
{
    const string SaveKey = "vote";

    [Stored] Text hintText;
    [Stored] Button reportButton, voteButton;

    [Stored, Description("closing it in any way opens the store page")]
    bool showStoreOnClose = true;

    [Stored] ICondition showCondition;

    [Stored, Description("above 0, a saved count that has reached it counts as voted")]
    int maxShowCount = -1;

    [Stored, Description("seconds between the condition and the window")]
    long showDelay = 5;

    readonly OfToday<bool> shownToday = new();
    bool didVote, shownStore;
    int showCount;

    /// <summary>Opens the window as soon as the player is not busy.</summary>
    public static void Show() =>
        Delay.Queue.CallInQueue(static () => Open<UIVoteInterface>(), QueueConditionUndisturbed.AddTo(null), Delay.Priority.Normal);

    public static void Help() => UISettingsInterface.Help();

    /// <summary>
    /// A condition that is not set counts as not met.
    /// </summary>
    public bool IsVoteAvailable() => showCondition is { IsTrue: true };

    public void ShowVoteInterface()
    {
        // The handler runs on any change of the condition, also when it turns false, so its value
        // has to be tested here.
        if (didVote || shownToday || !IsVoteAvailable())
            return;
        // The call is tied to this object so that OnPlayerUnload can remove it. didVote is set
        // only when the call runs, so an unload during the delay does not use up the offer.
        Delay.CallInQueueLate(() =>
        {
            Show();
            didVote = true;
        }, this, (int)showDelay, []);
    }

    public void ShowStore()
    {
        // OnClose reads this flag, and without it the store would open a second time.
        shownStore = true;
        NativeTools.OpenURL(BundleDataBilling.StoreAppLink);
    }

    public override void OnOpen()
    {
        (shownStore, shownToday.Value) = (false, true);
        hintText.text = Language.Get("rate_hint", CurrentBundle.PlatformName);
        reportButton.Clicks.Add(Report);
        voteButton.Clicks.Add(Vote);
        UITutorialInterface.onTutorialOpen += OnTutorialOpened;
    }

    public override void OnClose()
    {
        UITutorialInterface.onTutorialOpen -= OnTutorialOpened;
        reportButton.Clicks.Clear();
        voteButton.Clicks.Clear();
        if (showStoreOnClose && !shownStore)
            ShowStore();
    }

    public JsonObject Serialize(Player player)
    {
        var section = new JsonObject();
        // Only the presence of "v" matters on loading. With maxShowCount at 3, a count of 3 is
        // saved as "v", and the next load sets didVote.
        if (didVote || (maxShowCount > 0 && showCount >= maxShowCount))
            section["v"] = "1";
        else
            section["cnt"] = showCount;
        section["s"] = shownToday.Value;
        return section;
    }

    public void Deserialize(Player player, JsonObject section)
    {
        // The window holds the state of one player, so data of another must not overwrite it.
        if (!player.IsCurrent)
            return;
        // A profile without this section gets the defaults: count 0, not shown today, not voted.
        section ??= [];
        showCount = section.Get("cnt", 0);
        // A change of date drops the saved flag, so the window may be offered again that day.
        shownToday.Value = !player.IsDateChanged && section.Get("s", false);
        didVote = section.ContainsKey("v");
    }

    protected virtual void OnPlayerLoaded(Player player, bool isFirstLoad)
    {
        if (showCondition == null)
        {
            EngineLog.Error("[UIVoteInterface] Не настроено условие показа окна");
            return;
        }
        // Removing the handler first prevents a double subscription if a load follows without an
        // unload. Init comes last so that a change it raises already reaches the handler.
        showCondition.OnChanged -= OnConditionChanged;
        showCondition.OnChanged += OnConditionChanged;
        showCondition.Init();
    }

    protected virtual void OnPlayerUnload(Player player)
    {
        Delay.RemoveQueue(this);
        if (showCondition == null)
            return;
        showCondition.OnChanged -= OnConditionChanged;
        showCondition.DeInit();
    }

    protected override void WhenCreated()
    {
        PlayerData.SerializationSubscribe<JsonObject>(SaveKey, Serialize, Deserialize);
        Player.OnLoadFinished += OnPlayerLoaded;
        Player.OnUnload += OnPlayerUnload;
    }

    protected override void WhenDestroyed()
    {
        PlayerData.SerializationUnsubscribe(SaveKey);
        Player.OnLoadFinished -= OnPlayerLoaded;
        Player.OnUnload -= OnPlayerUnload;
        UITutorialInterface.onTutorialOpen -= OnTutorialOpened;
        // Does the clean-up for a player who is still loaded. An override of OnPlayerUnload must
        // therefore accept null.
        OnPlayerUnload(null);
        base.WhenDestroyed();
    }

    void OnConditionChanged(ICondition condition) => ShowVoteInterface();

    void OnTutorialOpened(UITutorialInterface speaker) => Close();

    void Report()
    {
        Close();
        Help();
    }

    void Vote()
    {
        // The store has to come before Close, because OnClose would otherwise open it as well.
        ShowStore();
        Close();
    }
}
