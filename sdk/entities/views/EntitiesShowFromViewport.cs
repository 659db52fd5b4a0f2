/*
 * Creates views in batches, nearest to the camera point first. ShowRoutine sorts the list, passes
 * its entities to ShowEntity and waits a frame after every viewCreationPerFrame created views.
 * After a wait it sorts the rest again if the list's length has changed or the camera point is
 * more than one unit from where it last sorted.
 */
namespace Vantor.SDK;

/// <summary>Creates views from the middle of the screen outwards.</summary>
public class EntitiesShowFromViewport : EntitiesShowHandler
{
    public int viewCreationPerFrame = 5;

    static Vector3 CameraPoint => GameCamera.Instance == null ? Vector3.Zero : GameCamera.PointCamera();

    public override IEnumerator ShowRoutine(List<EntityBase> list)
    {
        var center = CameraPoint;
        SortRest(list, 0, center);
        int length = list.Count, count = 0;
        for (var i = 0; i < list.Count; i++)
        {
            if (!ShowEntity(Take(list, i)) || ++count < viewCreationPerFrame)
                continue;
            yield return null;
            count = 0;
            if (list.Count == length && Vector3.DistanceSquared(CameraPoint, center) <= 1)
                continue;
            center = CameraPoint;
            // Starts behind i, because the places up to i were emptied by Take and must keep their
            // indexes.
            SortRest(list, i + 1, center);
            length = list.Count;
        }
    }

    static void SortRest(List<EntityBase> list, int first, Vector3 center)
    {
        // Empty places go first, since the comparer reads a position from both entries.
        for (var i = list.Count - 1; i >= first; i--)
            if (list[i] == null)
                list.RemoveAt(i);
        list.Sort(first, list.Count - first, new EntityComparer(center));
    }

    /// <summary>Orders entities by their distance from a point.</summary>
    readonly struct EntityComparer(Vector3 center) : IComparer<EntityBase>
    {
        public int Compare(EntityBase x, EntityBase y) =>
            Vector3.DistanceSquared(x.ViewObjectPosition, center).CompareTo(Vector3.DistanceSquared(y.ViewObjectPosition, center));
    }
}
