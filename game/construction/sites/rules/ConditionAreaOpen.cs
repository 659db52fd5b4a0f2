namespace Vantor.Game;

/// <summary>True while an area is open. It keeps the sites on locked land out of the construction window.</summary>
public class ConditionAreaOpen : ConditionPlayer
{
    [AreaName] public int AreaIndex = -1;

    protected override void OnLoaded(Player player)
    {
        OnUnloaded(player);
        Area.OnGlobalUnlocked += Check;
        IsTrue = AreaManager.GetUnlocked(AreaIndex);
    }

    protected override void OnUnloaded(Player player) => Area.OnGlobalUnlocked -= Check;

    void Check(Area area, bool isUnlocked)
    {
        if (area.Index == AreaIndex)
            IsTrue = isUnlocked;
    }
}
