/*
 * Scores the free spots on unlocked land and returns the one with the lowest score for a new
 * building. Find gathers candidates through FindFree, narrows them so that the picnic table can
 * still be placed later, and adds penalties to each spot's distance from its own kind or the barn.
 * Nothing is kept between calls: an answer rests on the map, the camera and the player's entities
 * as they are at that moment, and holds only until one of these changes.
 */
namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Chooses where a new building goes.</summary>
static class Plots
{
    /// <summary>A free place on open land: for fields and trees beside the others, and for the rest with a free cell all around if possible.</summary>
    public static Vector3 Find(EntityData type)
    {
        var size = ComponentMapObject.GetSize(type) ?? Vector3.One;
        // A type with such a rule goes to the middle of its rectangle, and the search below is
        // skipped.
        if (type.GetData<ComponentMapObjectData>().NodeCheckers.Find(static rule => rule is NodeCheckerPlace) is NodeCheckerPlace { Place: var only })
            return new(only.X + only.Width / 2, 0, only.Y + only.Height / 2);
        // It stands for any building in the map's tests.
        var barn = Valley.Find("barn").GetViewComponent<MapObject>();
        var near = PlayerEntities.Current.GetEntities(type) is [var first, ..] ? first.Position : Valley.Find("barn").Position;
        var isInRows = type.SerializedBahaviour is EntityFarm or EntityPlant;
        var places = FindFree(size, barn);
        if (places.Count == 0)
            throw new InvalidOperationException($"There is no room for {type.ObjectName}.");
        // The picnic table needs the largest place and comes late, so one is kept for it.
        var (table, room) = (Valley.Type("picnic-table"), ComponentMapObject.GetSize(Valley.Type("picnic-table")).Value);
        // A place stays if at least one spot for the table does not overlap it; if that leaves
        // none, all places stay. Half the sum of both sizes is the reach: widths of 4 and 2 need
        // centres 3 apart.
        if (type != table && PlayerEntities.Current.GetEntities(table).Count == 0 && FindFree(room, barn) is var rooms
            && places.FindAll(place => rooms.Exists(at => !Overlap(at - place, (room + size) / 2))) is { Count: > 0 } others)
            places = others;
        var small = PlayerEntities.Current.GetEntities(static entity => entity is EntityDaily or EntityPet or EntityFarm or EntityBusiness or EntityItemConverter).ConvertAll(static entity => entity.Position);
        // Penalties add to the distance: a crowded spot 10 away scores 110 and a roomy but hidden
        // one 210, so crowding is accepted before hiding.
        return places.MinBy(place => Vector3.Distance(place, near) + (isInRows || IsFree(place, size + new Vector3(2, 0, 2), barn) ? 0 : 100)
            + (IsHidden(place) || (type.SerializedBahaviour is not EntityFarm && small.Exists(behind => Hides(place, size, behind))) ? 200 : 0));
    }

    /// <summary>
    /// Several nodes can snap to the same place, so duplicates go before the check of each place.
    /// </summary>
    static List<Vector3> FindFree(Vector3 size, MapObject building) => [.. AreaManager.Instance.AreasUnlocked.SelectMany(static area => area.Nodes)
        .Select(node => Map.SnapToNavGrid(node.WorldPosition, size, false)).Distinct().Where(place => IsFree(place, size, building))];

    static bool Overlap(Vector3 way, Vector3 reach) => Math.Abs(way.X) < reach.X && Math.Abs(way.Z) < reach.Z;

    /// <summary>
    /// Behind means further along the diagonal of X and Z. For a size of 2 each way, something at
    /// (2, 0, 2) is hidden, as 4 &lt; 6 and 0 &lt; 3, but at (4, 0, 4) it is not, as 8 is past 6.
    /// </summary>
    static bool Hides(Vector3 place, Vector3 size, Vector3 behind) =>
        behind - place is var way && way.X + way.Z > 0 && way.X + way.Z < 3 * size.Y && Math.Abs(way.X - way.Z) < size.X + 1;

    static bool IsHidden(Vector3 place) => Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(World.OnScreen(place))) != null;

    static bool IsFree(Vector3 place, Vector3 size, MapObject building) => Map.IsWithinMapBorders(place, size, false)
        && Map.Instance.GetNodesInArea(Map.GetBoundingBox(place, size, false)).All(node => node.GetObject() == null && Map.NodeIsAvailable(building, node) && node.IsFree(building));
}
