/*
 * Follows a ToolBoxState while bound: it runs the pulse, moves the view of a new piece out of the
 * source's cell, and reports a full board with a message and a sound. The state decides what a tap
 * does and raises the events; this view just reacts to them.
 */
namespace Vantor.Game;

/// <summary>Lets a source that is ready pulse, and throws the pieces that it gives.</summary>
public class ToolBoxStateView : StateView<ToolBoxState>
{
    [Stored, Description("the scales that it goes through, in order")] Vector3[] pulseScaleAnim = [Vector3.One];
    [Stored, Sound] string tapSound = "", fullSound = "";
    [Stored] float animDuration = 0.2f;
    [Stored, Description("seconds between two pulses")] float pulsePause = 1;
    [Stored, Description("the message after a tap on a full board")] StringLocale fullText = new();
    [Stored, MayBeLeftOut, Description("mode 1 when a tap has a price")] ModeSwitcher priceMode;

    Coroutine pulsing;

    protected override void OnInitialize()
    {
        CurrentState.OnElementCreate += OnElementCreate;
        CurrentState.OnBoardFull += OnBoardFull;
        // Read once on binding.
        priceMode.Mode = CurrentState.Price.Count > 0 ? 1 : 0;
        if (pulseScaleAnim.Length > 0)
            pulsing = Delay.Coroutine(Owner.GetViewComponent<UIElementScaleTweener>().Pulse(pulseScaleAnim, animDuration, pulsePause, pulsePause + animDuration));
    }

    protected override void OnDeInitialize()
    {
        CurrentState.OnElementCreate -= OnElementCreate;
        CurrentState.OnBoardFull -= OnBoardFull;
        // The view is pooled, so a pulse left running would go on after its release.
        Delay.StopCoroutineNow(ref pulsing);
    }

    void OnElementCreate(IElement element)
    {
        // The piece is on the board already, so its view starts from the source's position.
        // Without a view the sound still plays.
        if (Owner.UIBoard.ViewOf(element) is var view && view != null)
            view.Mover.MoveFrom(Owner.UIBoard.GetPositionFromLayout(Owner.Element));
        Sound.Play(tapSound);
    }

    void OnBoardFull()
    {
        Messages.Show(fullText.Text, 2);
        Sound.Play(fullSound);
    }
}
