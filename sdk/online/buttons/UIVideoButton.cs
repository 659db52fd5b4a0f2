/*
 * Runs the whole course of a rewarded video, from offer to payment. Init stores rewards, callback,
 * tag and owner and calls Refresh, which redraws the rewards and derives the mode from the ad hub.
 * A tap calls RunVideo, and the hub reports the end to OnVideoEnded, which pays. The hub's events
 * stay subscribed from creation to destruction, while the clock is followed only when the button
 * is active and has no views. Subclasses that override a lifecycle method must call the base to
 * keep these subscriptions.
 */
namespace Vantor.SDK;

/// <summary>
/// Offers items for watching a video. It shows whether a video is ready, plays it on a tap and pays afterwards. Without views left its
/// mode hides it until there are views again; whether its object is active is up to the window alone.
/// </summary>
public class UIVideoButton : SceneComponent
{
    /// <summary>
    /// The numbers are handed to ModeSwitcher as its mode, so they must match the order of the
    /// modes set up there.
    /// </summary>
    public enum Modes : byte
    {
        Ready = 0,
        Loading = 1,
        HasNotVideo = 2,
    }

    const float MessageSeconds = 2.5f;

    [Description("the ad tag of the video")] public string actionId = "";
    public List<Item> rewards = [];
    public Button button;
    [Description("shows the rewards; may be left out")] public GUIList rewardList;
    [Description("text of a reward's cell; {0} is the count")] public string pattern = "+{0}";
    [Description("how the gain is shown")] public DisplayType displayType;
    [Description("filterList names the items that are not given, instead of the only ones that are")] public bool useAsBlackList;
    [Description("rewardList shows only the items of filterList")] public bool whiteListInRewardList;
    [Description("only these items are paid, or with useAsBlackList all but these; empty means all")] public List<ItemData> filterList = [];
    [Description("its three modes show ready, loading and no views left")] public ModeSwitcher modeSwitcher;
    [Description("where the gain's effect starts")] public SceneObject owner;

    protected Action onWatchVideo;
    Modes mode = Modes.HasNotVideo;
    /// <summary>
    /// hasNothingToOffer is set only on enabling, when there are no views, and is cleared by the
    /// first Refresh that finds some. waitsForViews tells whether CheckViews is subscribed to the
    /// clock.
    /// </summary>
    bool hasNothingToOffer, waitsForViews;

    public Modes Mode
    {
        get => mode;
        set
        {
            mode = value;
            if (modeSwitcher != null)
                modeSwitcher.Mode = (int)value;
        }
    }

    bool HasViews => AdsVantor.FindTag(actionId) is { Left: > 0 };

    /// <summary>An empty tag or a missing owner keeps the previous one. <paramref name="canBeSkipped"/> is not used.</summary>
    public void Init(Action onWatch = null, string actionID = null, bool canBeSkipped = false, SceneObject owner = null)
    {
        if (!string.IsNullOrEmpty(actionID))
            actionId = actionID;
        if (owner != null)
            this.owner = owner;
        // Replaced even by null, unlike tag and owner, so that a callback of an earlier offer is
        // not called for this one.
        onWatchVideo = onWatch;
        Refresh();
    }

    public void Init(Item reward, Action onWatch = null, string actionID = null, bool canBeSkipped = false, SceneObject owner = null) =>
        Init(reward is null ? rewards : [reward], onWatch, actionID, canBeSkipped, owner);

    /// <summary>
    /// The list is kept, not copied, so later changes by the caller show up at the next Refresh and
    /// tap.
    /// </summary>
    public void Init(List<Item> rewards, Action onWatch = null, string actionID = null, bool canBeSkipped = false, SceneObject owner = null)
    {
        this.rewards = rewards ?? [];
        Init(onWatch, actionID, canBeSkipped, owner);
    }

    public virtual void Refresh()
    {
        ShowRewards();
        hasNothingToOffer &= !HasViews;
        Mode = hasNothingToOffer || string.IsNullOrEmpty(actionId) || AdsVantor.GetLeftCount(actionId) < 1 ? Modes.HasNotVideo
            : AdsVantor.RewardVideoReady(actionId) ? Modes.Ready
            : Modes.Loading;
        WaitForViews(!HasViews && IsActiveAndEnabled);
    }

    /// <summary>
    /// The filter pays an item when its presence in filterList differs from useAsBlackList. With A
    /// in the list, A is paid and B is not; with useAsBlackList, B is paid and A is not.
    /// </summary>
    public void RunVideo()
    {
        // Taken now: the window may offer something else, or be gone, by the time the video ends.
        var earned = rewards.FindAll(reward => filterList.Count == 0 || filterList.Contains(reward.Data) != useAsBlackList);
        var afterwards = onWatchVideo;
        switch ((AdsStatus)AdsVantor.RewardVideoStatus(actionId))
        {
            case AdsStatus.Loading:
                Messages.Show("video_loading".Localize(), MessageSeconds);
                break;
            case AdsStatus.Cooldown:
                Messages.Show(Language.Get("ads_cooldown", Language.SecToTime(AdsVantor.RewardVideoCooldown(actionId))), MessageSeconds);
                break;
            default:
                // The closure carries the items and the callback of this tap, so an Init during
                // the video does not change them. The owner and displayType are read only when the
                // video ends.
                AdsVantor.ShowRewardVideo(isWatched => OnVideoEnded(isWatched, earned, afterwards), actionId);
                break;
        }
    }

    protected override void WhenCreated()
    {
        AdsVantor.OnVideoReady += Refresh;
        AdsVantor.OnVideoShown += OnVideoShown;
        // Removed first, so that a handler already present does not make one tap run the video
        // twice.
        button.Clicks.Remove(RunVideo);
        button.Clicks.Add(RunVideo);
    }

    protected override void WhenEnabled()
    {
        hasNothingToOffer = !HasViews;
        Refresh();
    }

    protected override void WhenDisabled() => WaitForViews(false);

    protected override void WhenDestroyed()
    {
        AdsVantor.OnVideoReady -= Refresh;
        AdsVantor.OnVideoShown -= OnVideoShown;
    }

    void ShowRewards()
    {
        if (rewardList == null)
            return;
        rewardList.Clear();
        // Counts cells apart from rewards, so a filtered item leaves no gap: of A, B and C without
        // B, C gets cell 1.
        var shown = 0;
        foreach (var reward in rewards)
            if (!whiteListInRewardList || filterList.Count == 0 || filterList.Contains(reward.Data))
                rewardList.GetItem<IconPrefab>(shown++).Init(reward.Icon, string.Format(pattern, reward.Count));
    }

    // Views come back with time or with a level, and the hub raises no event for that.
    void WaitForViews(bool waits)
    {
        // Refresh calls this each time, and a second subscription would make CheckViews run twice
        // per tick and outlive a single removal.
        if (waitsForViews == waits)
            return;
        waitsForViews = waits;
        if (waits)
            Clocks.OnTick += CheckViews;
        else
            Clocks.OnTick -= CheckViews;
    }

    /// <summary>
    /// Once views are back, Refresh ends the waiting itself, so this does not redraw on every tick.
    /// </summary>
    void CheckViews()
    {
        if (HasViews)
            Refresh();
    }

    void OnVideoShown(bool isWatched, string tag, string network) => Refresh();

    void OnVideoEnded(bool isWatched, List<Item> earned, Action afterwards)
    {
        if (!isWatched)
        {
            Messages.Show("ads_skipped".Localize(), MessageSeconds);
            return;
        }
        if (earned.Count > 0)
            PlayerItems.Current.AddItems(earned, owner != null ? owner : null, ProcessMethod.NoCheck, displayType);
        // Runs after the items are added, and also when the filter left none to pay.
        afterwards.Execute();
    }
}
