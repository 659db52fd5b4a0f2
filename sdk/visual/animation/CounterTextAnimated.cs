namespace Vantor.SDK;

/// <summary>Counts up to a new number in about a second.</summary>
public class CounterTextAnimated : SceneComponent
{
    const float AnimationTime = 0.65f, Pause = 0.3f, Step = 0.01f;

    [Description("shortens large numbers")]
    public bool round = true;

    Text text;

    protected override void WhenCreated() => text = SceneObject.Get<Text>();

    public void SetWithoutAnimation(int value)
    {
        StopAllCoroutines();
        text.text = value.ToString(CultureInfo.InvariantCulture);
    }

    public void Set(double prevValue, double value, Action<Text> onAfterAnimation)
    {
        StopAllCoroutines();
        StartCoroutine(CountUp(prevValue, value, onAfterAnimation));
    }

    IEnumerator CountUp(double from, double to, Action<Text> finished)
    {
        yield return Yield.Seconds(Pause);
        var step = Math.Max(1, (to - from) * Step / AnimationTime);
        for (var i = from; i <= to; i += step)
        {
            Show(i);
            yield return Yield.Seconds(Step);
        }
        Show(to);
        finished?.Invoke(text);
    }

    void Show(double number) => text.text = round ? number.ToStringShortened() : number.ToString(CultureInfo.InvariantCulture);
}
