/*
 * Gives indicators, sliders and a price text their first values at the start, and new ones through
 * Earn and Change. Earn adds 90 coins and lets the coroutine Hit play the gain in six steps.
 */
namespace Vantor.Samples;

/// <summary>Gives counters and bars something to do.</summary>
public sealed class ValuesSample : SceneComponent
{
    [Stored] ResourceIndicator coins;
    [Stored] UIValueSlider[] bars = [];
    [Stored] UITimeSlider time;
    [Stored] UIMultistageSlider stages;
    [Stored] Text price;

    int amount = 1250;

    public void Earn()
    {
        // A new key for each call ties the steps in Hit to their own animation, even when two
        // calls overlap.
        var key = new object();
        amount += 90;
        coins.AnimationStart(key, amount, 6);
        StartCoroutine(Hit(key));
    }

    public void Change()
    {
        // The upper bound is exclusive, so the + 1 lets a bar reach its maximum.
        foreach (var bar in bars)
            bar.Value = Dice.Range(0, (int)bar.MaxValue + 1);
        stages.Value = Dice.Range(0, 101);
        time.Set(Dice.Range(0, 60), false);
        var count = Dice.Range(2, 9);
        price.text = $"{count} :egg:  {count * 2} :flour:  {count * 5} :coin:";
    }

    protected override void WhenStarted()
    {
        coins.Init(amount);
        for (var i = 0; i < bars.Length; i++)
            bars[i].Set(i == 0 ? 7 : 1250, i == 0 ? 10 : 5000, true);
        time.Set(24, 60, true);
        stages.Set(55, 100, true);
        stages.SetStages([20d, 50d, 90d]);
    }

    IEnumerator Hit(object key)
    {
        // The six rounds match the count given to AnimationStart.
        for (var i = 0; i < 6; i++)
        {
            yield return Yield.Seconds(0.12f);
            coins.AnimationStep(key);
        }
    }
}
