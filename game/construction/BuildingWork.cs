namespace Vantor.Game;

/// <summary>Tells how long the work on a building still takes, whether it was bought, is a ruin or a construction site.</summary>
static class BuildingWork
{
    /// <summary>Returns null for an entity on which nothing has been started.</summary>
    public static ITimer Of(EntityBase entity)
    {
        if (entity == null)
            return null;
        var (end, length) = entity.GetCustomComponent<CCBuildingData>() is { } tent ? (tent.EndTime, tent.buildTime)
            : entity.GetCustomComponent<CCConstructionSite>() is { } site ? (site.EndTime, site.BuildDuration)
            : entity.GetCustomComponent<CCRepairable>() is { RepairingData: { } pack } ruin ? (ruin.RepairingFinishTime, pack.BuildTime)
            : entity.GetData<ComponentRepairableData>() is { IsRepairing: true } repair ? (repair.RepairingFinishTime, repair.RepairingData.time)
            : default;
        return end > 0 ? new TimerInfo(end, length) : null;
    }
}
