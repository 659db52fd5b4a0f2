/*
 * Compares the timer of an area with the effects it holds, and creates or removes one where the
 * two differ. Timer and unlock events all go through UpdateAreaAnimation, which can therefore be
 * called repeatedly for the same area without doubling its effect. Enabling also picks up timers
 * that already run.
 */
namespace Vantor.SDK;

/// <summary>Keeps an effect over every area whose timer runs.</summary>
public class ZoneProgressAnimationControl : SceneComponent
{
    [Stored] ZoneProgressAnimation animationPrefab;

    /// <summary>By the index of their area.</summary>
    readonly Dictionary<int, ZoneProgressAnimation> animatedAreas = new(4);

    public void UpdateAreaAnimation(Area area)
    {
        // Without a template the entry is null but still marks the area as handled, hence the null
        // checks on removal.
        if (area.IsTimerRunning && !animatedAreas.ContainsKey(area.Index))
            animatedAreas[area.Index] = ZoneProgressAnimation.Instantiate(animationPrefab, area);
        else if (!area.IsTimerRunning && animatedAreas.Remove(area.Index, out var animation) && animation != null)
            animation.DestroyAnimated();
    }

    protected override void WhenEnabled()
    {
        Area.OnTimerBegin += UpdateAreaAnimation;
        Area.OnTimerEnd += UpdateAreaAnimation;
        Area.OnGlobalUnlocked += OnUnlocked;
        if (AreaManager.Instance != null)
            AreaManager.Instance.AreasInProgress.ForEach(UpdateAreaAnimation);
    }

    protected override void WhenDisabled()
    {
        Area.OnTimerBegin -= UpdateAreaAnimation;
        Area.OnTimerEnd -= UpdateAreaAnimation;
        Area.OnGlobalUnlocked -= OnUnlocked;
        // Here the effects are destroyed at once, without DestroyAnimated.
        foreach (var animation in animatedAreas.Values)
            if (animation != null)
                Destroy(animation.SceneObject);
        animatedAreas.Clear();
    }

    void OnUnlocked(Area area, bool unlocked) => UpdateAreaAnimation(area);
}
