/*
 * Runs a count as a coroutine that writes the number step by step. A new count stops the one in
 * progress, and so does disabling the object. The animator's flag is cleared when a count starts
 * or the object is enabled, and set once the target is shown.
 */
namespace Vantor.SDK;

/// <summary>A number that counts up or down to its new value.</summary>
public class CounterText : SceneComponent
{
    const string PlayParameter = "play";

    [Description("a format in which {0} is the count")] public string pattern = "{0}";

    [Description("its flag \"play\" is set when the count ends")]
    public Animator anim;
    public Text text;

    [Description("seconds for one unit, used when time is 0")]
    public float step = 0.01f;

    [Description("seconds for a whole count")]
    public float time = 0.7f;

    /// <summary>Counts from the number that is shown now.</summary>
    public void RunCounter(int target)
    {
        if (!SceneObject.ActiveInTree)
            return;
        StopAllCoroutines();
        try
        {
            // The shown text must parse as a plain whole number, so a pattern such as "x{0}" ends
            // in the logged exception.
            RunCounter(int.Parse(text.text), target);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            EngineLog.Exception(e, this);
        }
    }

    /// <summary>Does nothing while the object is inactive.</summary>
    public void RunCounter(int from, int target)
    {
        if (!SceneObject.ActiveInTree)
            return;
        StopAllCoroutines();
        StartCoroutine(Count(from, target));
    }

    public void Set(int count) => text.text = string.Format(pattern, count);

    protected override void WhenEnabled() => SetPlay(false);

    protected override void WhenDisabled() => StopAllCoroutines();

    IEnumerator Count(int from, int target)
    {
        SetPlay(false);
        var lastStep = FrameTime.ExactNow;
        // Widened to long because the distance between two ints can exceed the int range.
        var distance = Math.Abs((long)target - from);
        var direction = target > from ? 1 : -1;
        // From 0 to 140 in 0.7 seconds gives 0.005 seconds per unit. A distance of 0 falls back to
        // step, which avoids dividing by zero.
        var timePerUnit = distance == 0 || time == 0 ? step : time / distance;
        for (long done = 0; done < distance;)
        {
            // Slow frames are caught up: at 0.005 seconds per unit, 0.02 elapsed seconds advance
            // the count by 4. Each pass moves at least 1 and stops at the distance; a unit time of
            // 0 jumps straight there.
            var due = timePerUnit > 0 ? Math.Round((FrameTime.ExactNow - lastStep) / (double)timePerUnit) : distance;
            done = Math.Min(done + (long)Math.Max(1, due), distance);
            lastStep = FrameTime.ExactNow;
            Set((int)(from + done * direction));
            yield return Yield.Seconds(timePerUnit);
        }
        // Also covers a distance of 0, where the loop never runs.
        Set(target);
        SetPlay(true);
        yield return null;
    }

    void SetPlay(bool isOn)
    {
        if (anim != null)
            anim.SetBool(PlayParameter, isOn);
    }
}
