namespace Vantor.SDK;

/// <summary>Waits until an area is open. One that does not exist counts as open.</summary>
public class TutorialConditionAreaUnlocked : TutorialCondition
{
    [AreaName]
    public int AreaIndex = -1;

    protected override void Begin()
    {
        if (AreaManager.GetUnlocked(AreaIndex))
            Complete();
        else
            Area.OnGlobalUnlocked += AreaChanged;
    }

    protected override void End() => Area.OnGlobalUnlocked -= AreaChanged;

    void AreaChanged(Area area, bool isUnlocked)
    {
        if (isUnlocked && area.Index == AreaIndex)
            Complete();
    }
}
