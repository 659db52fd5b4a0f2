namespace Vantor.SDK;

/// <summary>Waits for a click on one of the interface targets, which stay clickable under any restriction.</summary>
public class TutorialConditionClickUI : TutorialCondition
{
    /// <summary>The clicked button does its own work first.</summary>
    const float ClickDelay = 0.04f;

    readonly List<PointerTrigger> triggers = [];

    protected override void Begin()
    {
        GameCamera.Allow(this, GameCamera.Restrictions.None, UITargets);
        foreach (var target in GetUITargets())
        {
            var trigger = target.Add<PointerTrigger>();
            trigger.Add(PointerNotice.Click, _ => CompleteDelayed(ClickDelay));
            triggers.Add(trigger);
        }
        StartCoroutine(WatchTargets());
    }

    protected override void End()
    {
        StopAllCoroutines();
        foreach (var trigger in triggers)
            DestroyNow(trigger);
        triggers.Clear();
        GameCamera.Disallow(this);
    }

    IEnumerator WatchTargets()
    {
        var interval = Yield.Seconds(0.5f);
        while (IsComplete || triggers.Exists(static trigger => trigger != null))
            yield return interval;
        GiveUp("it has nothing to click on");
    }
}
