/*
 * Shows the active welcome bonus and claims it when the window closes. A successful load starts
 * the condition through InitializeAutoOpen; when it holds and the bonus is available, the opening
 * is queued after the delay. From that moment until the window closes, a save also claims the
 * gift.
 */
namespace Vantor.SDK;

/// <summary>Hands over the gift for a new player. It opens by itself when its condition holds.</summary>
public class UIWelcomeBonus : WindowBase
{
    [Stored] bool isCollectOnClose = true, autoCloseOnCollect = true, autoOpen = true;
    [Stored] Button _collectButton;
    [Stored, MayBeLeftOut] GUIList rewardList;
    [Stored, Description("its priority in the queue of windows")] int autoOpenPriority = -1;
    [Stored, Description("seconds from the condition until the window is queued")] int autoOpenDelay = 1;
    [Stored] ICondition autoShowCondition;

    WelcomeBonus bonus;
    bool isInitialized;

    public override void OnOpen() => rewardList.ShowItems(WelcomeBonus.Active.BonusItems);

    public override void OnClose()
    {
        UnsubscribeFromCondition();
        if (isCollectOnClose)
            WelcomeBonus.Active.Claim();
    }

    protected override void WhenCreated()
    {
        _collectButton.Clicks.Add(OnCollectClicked);
        bonus = WelcomeBonus.Active;
        if (bonus != null)
            bonus.Loaded += InitializeAutoOpen;
    }

    protected override void WhenDestroyed()
    {
        if (bonus != null)
            bonus.Loaded -= InitializeAutoOpen;
        UnsubscribeFromCondition();
        base.WhenDestroyed();
    }

    void InitializeAutoOpen(bool isLoaded)
    {
        // Clears what an earlier load set up, so that the condition is not subscribed or started
        // twice.
        UnsubscribeFromCondition();
        if (!autoOpen || !isLoaded)
            return;
        isInitialized = true;
        // Subscribed before Init, so that a change raised while the condition starts is heard.
        autoShowCondition.OnChanged += OnAutoShowConditionChanged;
        autoShowCondition.Init();
    }

    void OnAutoShowConditionChanged(ICondition condition)
    {
        if (!condition.IsTrue || !bonus.IsAvailable)
            return;
        // The next load no longer offers the gift, so a player who quits before taking it must find it in the saved game.
        Player.OnBeforeSave -= ClaimBeforeSave;
        // With the removal above, a condition that becomes true several times still leaves one
        // subscription.
        Player.OnBeforeSave += ClaimBeforeSave;
        if (autoOpenDelay < 1)
            QueueOpening();
        else
            Delay.CallInQueueLate(QueueOpening, this, autoOpenDelay);
    }

    void QueueOpening() => OpenWindowQueued((Delay.Priority)autoOpenPriority);

    void OnCollectClicked()
    {
        // The button does not pay by itself: closing leads to OnClose, which claims when
        // isCollectOnClose is set.
        if (autoCloseOnCollect)
            Close();
    }

    void ClaimBeforeSave(Player player)
    {
        // Saving a profile other than the bonus's own must not claim the gift.
        if (isCollectOnClose && player == bonus.Player)
            bonus.Claim();
    }

    void UnsubscribeFromCondition()
    {
        Player.OnBeforeSave -= ClaimBeforeSave;
        if (!isInitialized)
            return;
        isInitialized = false;
        autoShowCondition.OnChanged -= OnAutoShowConditionChanged;
        autoShowCondition.DeInit();
        // Drops a delayed QueueOpening that is still waiting, so it cannot run after the window
        // has closed or been destroyed.
        Delay.RemoveQueue(this);
    }
}
