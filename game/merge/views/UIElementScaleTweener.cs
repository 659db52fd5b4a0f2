namespace Vantor.Game;

/// <summary>Pops a piece up when it appears, squashes it when it is tapped, and pulses it for other components.</summary>
public class UIElementScaleTweener : UIBoardElementComponent
{
    [Description("the scales through which it goes when it appears")] public Vector3[] StartAnimScales = [Vector3.One];
    [Description("the scales through which it goes after a tap")] public Vector3[] PulseAnimScales = [Vector3.One];
    [Stored] TweenScaleMulti _tweener;
    [Stored] float duration = 0.2f;
    [Stored] DraggableUIObject _draggableUIObject;

    public void TweenScale(Vector3[] stages, float seconds)
    {
        (_tweener.Stages, _tweener.Duration) = (stages, seconds);
        _tweener.ResetToBeginning();
        _tweener.PlayForward();
    }

    public void SinglePulse() => TweenScale(PulseAnimScales, duration);

    /// <summary>Pulses for ever, with a pause after each pulse.</summary>
    public IEnumerator Pulse(Vector3[] stages, float seconds, float pause, float firstPause)
    {
        var wait = Yield.Seconds(pause + seconds);
        yield return Yield.Seconds(firstPause);
        while (true)
        {
            TweenScale(stages, seconds);
            yield return wait;
        }
    }

    protected override void OnInitialize()
    {
        TweenScale(StartAnimScales, duration);
        _draggableUIObject.OnClick += OnClick;
    }

    protected override void OnDeInitialize() => _draggableUIObject.OnClick -= OnClick;

    // The tap may have taken the piece off the board.
    void OnClick()
    {
        if (Element != null)
            SinglePulse();
    }
}
