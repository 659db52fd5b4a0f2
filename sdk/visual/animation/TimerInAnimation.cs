namespace Vantor.SDK;

/// <summary>A countdown for show, such as in a teaching film. It runs while its window is open and does not stop at zero.</summary>
public class TimerInAnimation : SceneComponent
{
    [Stored] Text timeText;

    [Stored, Description("seconds")]
    float fullTime = 180;

    float currentTime;

    public void StartTimer()
    {
        StopAllCoroutines();
        currentTime = fullTime;
        timeText.text = Language.SecToTime(currentTime);
        StartCoroutine(CountDown(SceneObject.GetAbove<WindowBase>()));
    }

    IEnumerator CountDown(WindowBase window)
    {
        while (window != null && window.IsOpened)
        {
            yield return Yield.Seconds(1);
            timeText.text = Language.SecToTime(--currentTime);
        }
    }
}
