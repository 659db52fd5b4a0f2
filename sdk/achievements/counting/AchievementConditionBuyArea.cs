namespace Vantor.SDK;

/// <summary>Completes when any area is opened.</summary>
public class AchievementConditionBuyArea : TutorialCondition
{
    protected override void Begin() => Area.OnZoneUnlock += OnZoneUnlock;
    protected override void End() => Area.OnZoneUnlock -= OnZoneUnlock;

    void OnZoneUnlock(Area area) => Complete();
}
