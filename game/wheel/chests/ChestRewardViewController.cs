/*
 * Leads a reward chest through its stages, driven by events from its animation. Init shows the
 * chest, OnShow or OnOpen makes it wait for a tap, and OnTap asks the delegate and queues
 * AfterTake. From there the chest closes, hides and reports its finish, with the stages that are
 * switched off left out. The listeners hear of it through the static events of
 * ChestRewardController.
 */
namespace Vantor.Game;

/// <summary>A chest that appears, waits for a tap, throws out its rewards and leaves. It only shows them; its user pays them.</summary>
public class ChestRewardViewController : SceneComponent, IClickable
{
    public enum ChestEvent { OnOpen, OnClose, OnShow, OnHide, OnDrop }

    [Description("taps are accepted")] public bool IsClickable;

    /// <summary>A tap counts only when one of the handlers returns true.</summary>
    [NonSerialized] public Func<bool> OnTapDelegate;

    [Stored] ChestViewController chest;
    [Stored] AnimatorEventReciever _animatorEventReciever;
    [Stored] Item[] _rewards;
    [Stored, Description("it starts hidden and then appears")] bool _hideBeforeStart = true;
    [Stored, Description("it opens by itself before the tap")] bool _openBeforeTake = true;
    [Stored] bool _closeAfterTake = true;
    [Stored] bool _hideOnFinished = true;
    [Stored, Description("the seconds between the tap and closing or hiding")] int delayAfterTake = 2;
    [Stored] DisplayType _displayType = DisplayType.Normal;

    bool _readyForTake;

    /// <summary>
    /// Enabling the object starts the chest by itself when this is true, so Clear has to come
    /// before enabling if old rewards must not run.
    /// </summary>
    public bool wasInit => _rewards != null;

    internal ChestViewController Chest => chest;
    internal bool HideOnFinished => _hideOnFinished;

    internal Item[] Rewards
    {
        get => _rewards;
        set => _rewards = value;
    }

    public void Init(Item[] rewards, bool hideOnFinish)
    {
        _hideOnFinished = hideOnFinish;
        Init(rewards);
    }

    public void Init(Item[] rewards)
    {
        _rewards = rewards;
        IsClickable = true;
        _readyForTake = false;
        chest.Init(!_hideBeforeStart, false);
        if (_hideBeforeStart)
            chest.Show();
    }

    public void OnTap()
    {
        // The delegate is asked last because it may already pay the rewards, so it must run only
        // for a tap that is otherwise accepted. If it refuses, the chest goes on waiting.
        if (!_readyForTake || !IsClickable || !OnTapDelegate.Execute())
            return;
        // Cleared at once, so a second tap during the delay cannot reach the delegate again.
        _readyForTake = false;
        if (!_openBeforeTake)
            chest.Open();
        Delay.CallInQueueLate(AfterTake, this, delayAfterTake);
    }

    protected override void WhenEnabled()
    {
        if (wasInit)
            Init(_rewards);
        _animatorEventReciever.onEvent += OnAnimationEvent;
    }

    protected override void WhenDisabled()
    {
        // A tap or a queued closing from before must not act on the chest once it is enabled
        // again.
        _readyForTake = false;
        Delay.RemoveQueue(this);
        _animatorEventReciever.onEvent -= OnAnimationEvent;
    }

    void AfterTake()
    {
        if (_closeAfterTake)
            chest.Close();
        else
            HideOrFinish();
    }

    void HideOrFinish()
    {
        if (_hideOnFinished)
            chest.Hide();
        else
            this.MakeFinish();
    }

    void WaitForTap()
    {
        _readyForTake = true;
        this.MakeReady();
    }

    void OnAnimationEvent(string name)
    {
        if (!Enum.TryParse(name, true, out ChestEvent chestEvent))
            return;
        switch (chestEvent)
        {
            // With _openBeforeTake, OnShow opens the chest and OnOpen starts the wait. Without it,
            // OnShow starts the wait, the tap opens the chest, and its OnOpen matches no case.
            case ChestEvent.OnShow when _openBeforeTake:
                chest.Open();
                break;
            case ChestEvent.OnShow:
            case ChestEvent.OnOpen when _openBeforeTake:
                WaitForTap();
                break;
            case ChestEvent.OnClose:
                HideOrFinish();
                break;
            // Without _hideOnFinished the finish was already reported by HideOrFinish, so it is
            // not reported here.
            case ChestEvent.OnHide when _hideOnFinished:
                this.MakeFinish();
                break;
            case ChestEvent.OnDrop when wasInit:
                PlayerItems.EffectDelayExecute(_rewards, SceneObject, _displayType);
                this.MakeTakeReward();
                break;
        }
    }
}
