namespace Vantor.Game;

/// <summary>Draws a bubble around the shrunken picture of its content, and lets it wobble.</summary>
public class UIBubbleElementView : UIBoardElementComponent
{
    const float FirstPause = 0.5f;

    [Stored, Description("the scales that it goes through, in order")] Vector3[] pulseScaleAnim = [Vector3.One];
    [Stored] float animDuration = 0.2f;
    [Stored, Description("seconds between two pulses")] float pulsePause = 1;
    [Stored, Description("shows the bubble itself")] Image image;
    [Stored, MayBeLeftOut, Description("the picture of the content")] Transform item;
    [Stored] Vector3 itemScaleInBubble = Vector3.One;
    [Stored, Sound] string destroySound = "";
    [Stored, Description("mode 1 for a bubble")] ModeSwitcher modeSwitcher;

    Vector3 normalScale;
    Coroutine pulsing;

    protected override void WhenCreated() => normalScale = item.LocalScale;

    protected override void OnInitialize()
    {
        var isBubble = Element is BubbleElement;
        Switch(modeSwitcher, isBubble);
        item.LocalScale = isBubble ? itemScaleInBubble : normalScale;
        if (!isBubble)
            return;
        image.Sprite = Element.Data.EntryIcon;
        pulsing = Delay.Coroutine(Owner.GetViewComponent<UIElementScaleTweener>().Pulse(pulseScaleAnim, animDuration, pulsePause, FirstPause));
    }

    protected override void OnDeInitialize()
    {
        Delay.StopCoroutineNow(ref pulsing);
        // A bubble leaves the board only when it was bought or its time is over.
        if (Element is BubbleElement && !Element.Board.Contains(Element))
            Sound.Play(destroySound);
    }
}
