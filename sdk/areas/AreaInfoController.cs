namespace Vantor.SDK;

/// <summary>The rules for opening areas. The custom arguments are the area's own values, which these basic rules return unchanged.</summary>
public abstract class AreaInfoController : SceneComponent
{
    /// <summary>The areas that are open or paid for.</summary>
    protected static int OpenedCount => AreaManager.Instance.AreasUnlocked.Count + BeingOpened.Count;

    protected static List<Area> BeingOpened => AreaManager.Instance.AreasInProgress.FindAll(static area => !area.Unlocked);

    /// <summary>Returns null when the area may be opened now, or else the reason for the player.</summary>
    public virtual string GetAreaUnlockable(Area area) => Player.Current.level < area.Level ? Language.Get("Level_needed", [area.Level.ToString()])
        : area.EnabledForOpen ? null : "NeighboursFirst".Localize();

    public virtual List<Item> GetAreaPrice(Area area, List<Item> customPrice) => customPrice;
    public virtual List<Item> GetAreaReward(Area area, List<Item> customReward) => customReward;

    /// <summary>In seconds.</summary>
    public virtual int GetAreaUnlockTime(Area area, int customTime) => customTime;
}
