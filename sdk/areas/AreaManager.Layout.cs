namespace Vantor.SDK;

/// <summary>Works out what designers have left out: the lists of areas, their neighbours and the entities that stand on them.</summary>
public partial class AreaManager : ITemplateLoaded
{
    [Stored, Description("every DefaultEntity below this object belongs to the area in which it stands")]
    Transform entitiesPlacedUnder;

    void ITemplateLoaded.TemplateLoaded()
    {
        if (allAreas.Count == 0)
            allAreas = [.. SceneObject.GetAllBelow<Area>(true)];
        if (areas.Count == 0)
            areas = allAreas.FindAll(static area => area.Mode != Area.AreaMode.Blocker);
        if (blockers.Count == 0)
            blockers = allAreas.FindAll(static area => area.Mode == Area.AreaMode.Blocker);
        OrderByIndex();
        var markers = entitiesPlacedUnder == null ? [] : entitiesPlacedUnder.SceneObject.GetAllBelow<DefaultEntity>(true);
        foreach (var area in areas)
        {
            if (area.Neighbours.Count == 0)
                area.Neighbours = areas.FindAll(other => ShareAnEdge(area, other) || Array.IndexOf(area.CustomNeighbours, other) >= 0);
            if (area.OwnedEntities.Length == 0)
                area.OwnedEntities = [.. markers.FindAll(marker => area.IsInside(marker.Transform.Position)).ConvertAll(static marker => EntityID.GetValue(marker.id, true, false))];
        }
    }

    static bool ShareAnEdge(Area one, Area other)
    {
        const float Hair = 0.01f;
        var overlap = (one.Size + other.Size) / 2 - Vector3.Abs(one.Center - other.Center);
        return one != other && MathF.Min(overlap.X, overlap.Z) > -Hair && MathF.Max(overlap.X, overlap.Z) > Hair;
    }

    void OrderByIndex()
    {
        foreach (var area in allAreas)
            maxID = Math.Max(maxID, area.WrittenIndex);
        foreach (var area in allAreas)
            if (area.WrittenIndex < 0)
                area.WrittenIndex = GetFreeID();
        areasOrdered = new Area[maxID + 1];
        foreach (var area in allAreas)
        {
            ref var slot = ref areasOrdered[area.WrittenIndex];
            if (slot != null)
                throw new FormatException($"The areas {slot.ObjectName} and {area.ObjectName} have the same index, {area.WrittenIndex}.");
            slot = area;
        }
    }
}
