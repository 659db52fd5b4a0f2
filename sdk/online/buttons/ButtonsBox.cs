namespace Vantor.SDK;

/// <summary>A slot that shows one ready button at a time and rotates through them. It changes only while the player is not busy.</summary>
public class ButtonsBox : SceneComponent
{
    const int HideAnimationSeconds = 1;

    [Stored, Description("components that implement IRotatingButton")] List<SceneComponent> _buttons = [];
    [Stored, MayBeLeftOut] Animator _animator;
    [Stored] string hideTrigger = "hide", showTrigger = "show";
    [Stored, Description("seconds that a button stays")] int timer;
    [Stored, Description("seconds between two buttons")] int delayHidden;
    [Stored, Description("seconds until the next try when no button is ready and delayHidden is 0")] int delayRepeat = 300;
    [Stored, MayBeLeftOut, Description("active while there is a button to show, also during the pause between two")] SceneObject place;

    bool hasChosen;

    protected override void WhenCreated()
    {
        HideAll();
        foreach (var button in _buttons)
        {
            if (button is IRotatingButton rotating)
                rotating.OnTap += HideButton;
            else
                EngineLog.Error($"{button} is not an {nameof(IRotatingButton)}", this);
        }
    }

    protected override void WhenEnabled() => ChangeButton();

    // What was not ready yet when the scene was loaded may be now. A second choice would use up another view of its button.
    protected override void WhenStarted()
    {
        if (!hasChosen)
            ChangeButton();
    }

    protected override void WhenDisabled()
    {
        HideButton();
        Delay.RemoveQueue(this);
    }

    void ChangeButton()
    {
        HideAll();
        var index = _buttons.FindIndex(static button => button is IRotatingButton rotating && rotating.IsReady());
        hasChosen = index >= 0;
        place.SetActive(hasChosen);
        if (!hasChosen)
        {
            // Without a pause, an empty box would ask again in every turn of the queue.
            Schedule(ChangeButton, delayHidden >= 1 ? delayHidden : delayRepeat);
            return;
        }
        var chosen = (IRotatingButton)_buttons[index];
        _buttons.Add(_buttons[index]);
        _buttons.RemoveAt(index);
        chosen.OnRefreshed -= ShowButton;
        chosen.OnRefreshed += ShowButton;
        chosen.RefreshRotating();
    }

    void ShowButton(SceneObject button)
    {
        if (button != null)
        {
            button.SetActive(true);
            // A tap may be on its way to what it covers now.
            PressGuard.MarkChanged(button);
            Animate(showTrigger, hideTrigger);
        }
        Schedule(ExchangeButton, timer);
    }

    /// <summary>Goes on to the next button, but not while the player reaches for this one.</summary>
    void ExchangeButton()
    {
        if (PlayerHand.IsReachingFor(Transform))
            Schedule(ExchangeButton, 1);
        else
            HideButton();
    }

    void HideButton()
    {
        Delay.RemoveQueue(this);
        Animate(hideTrigger, showTrigger);
        Schedule(AfterHideButtons, HideAnimationSeconds);
    }

    void AfterHideButtons()
    {
        HideAll();
        Schedule(ChangeButton, delayHidden);
    }

    void HideAll()
    {
        foreach (var button in _buttons)
            if (button != null)
                button.SceneObject.SetActive(false);
    }

    // A trigger that the animator has not taken yet would undo the new one.
    void Animate(string trigger, string opposite)
    {
        _animator.ResetTrigger(opposite);
        _animator.SetTrigger(trigger);
    }

    void Schedule(Action step, int seconds)
    {
        if (Delay.Queue != null)
            Delay.CallInQueueLate(step, this, seconds);
    }
}
