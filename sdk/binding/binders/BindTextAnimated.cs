namespace Vantor.SDK;

/// <summary>Types a text letter by letter, and a tap completes it. The value is typed as it is, without a pattern or localisation.</summary>
public class BindTextAnimated : BindText, IPointerClick, IViewModel
{
    [Stored, Description("seconds from letter to letter")]
    protected float tickDelay = 0.04f;

    [Stored, Description("how many letters fade in at the head")]
    protected int trailLength = 1;

    Coroutine routine;
    bool skip;

    /// <summary>True while nothing is being typed.</summary>
    public BDBool AnimationFinished { get; set; } = new();

    public void OnPointerClick(PointerEvent e) => skip = true;

    protected override void Render()
    {
        if (IsActiveAndEnabled)
            this.StartCoroutine(Animation(), ref routine);
        else
        {
            base.Render();
            AnimationFinished.Value = true;
        }
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        this.StopCoroutine(ref routine);
    }

    IEnumerator Animation()
    {
        AnimationFinished.Value = false;
        skip = false;
        target.text = "";
        var finalText = Value ?? "";
        yield return null;
        var typed = new TaggedText(finalText);
        var timeNext = FrameTime.ExactNow + tickDelay;
        for (var i = 1 - trailLength; i < typed.Length + 1; i++)
        {
            target.text = Typed(typed, i);
            if (skip)
                break;
            while (FrameTime.ExactNow < timeNext)
                yield return null;
            timeNext += tickDelay;
        }
        target.text = finalText;
        AnimationFinished.Value = true;
    }

    /// <summary>
    /// Returns the typed letters, those that are fading in, and the rest as invisible text, so that the lines do not move.
    /// </summary>
    string Typed(TaggedText typed, int count)
    {
        var shown = new StringBuilder(typed.GetPart(0, count));
        for (var k = 0; k < trailLength && count + k < typed.Length; k++)
            if (count + k >= 0)
                Add(count + k, 1, 1 - (k + 1f) / (trailLength + 1));
        Add(count + trailLength, typed.Length - count - trailLength, 0);
        return shown.ToString();

        void Add(int start, int length, float alpha)
        {
            if (length > 0)
                shown.Append($"<color=#{target.Color.WithAlpha(alpha)}>{typed.GetPart(start, length)}</color>");
        }
    }
}
