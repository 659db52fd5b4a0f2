/*
 * Sort waits for a main camera, takes its view direction once and then rewrites the orders of the
 * child groups at each interval. Refresh rebuilds the list of groups when sorting starts and when
 * the children change, and adds or destroys the object's own group to match.
 */
namespace Vantor.SDK;

/// <summary>Sorts the groups on its children by their depth twice a second, and is a group itself while there are any.</summary>
public class SortingGroupSorter : SceneComponent
{
    const float Interval = 0.5f;

    readonly List<SortGroup> childGroups = [];
    Coroutine sorting;

    protected override void WhenEnabled() => this.StartCoroutine(Sort(), ref sorting);
    protected override void WhenDisabled() => this.StopCoroutine(ref sorting);
    protected override void WhenChildrenChanged() => Refresh();

    IEnumerator Sort()
    {
        do
            yield return null;
        while (Camera.Main == null);
        // Brought into local space because the orders are computed from local positions. It is not
        // read again in the loop, so a later turn of the camera counts only after the next
        // enabling.
        var direction = Transform.VectorToLocal(ViewDepth.Direction);
        Refresh();
        while (true)
        {
            yield return Yield.Seconds(Interval);
            foreach (var group in childGroups)
                if (group != null)
                    group.SortOrder = ViewDepth.Order(group.Transform.LocalPosition, direction);
        }
    }

    void Refresh()
    {
        childGroups.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            childGroups.AddNotNull(Transform.Child(i).SceneObject.GetBelow<SortGroup>());
        var own = SceneObject.Get<SortGroup>();
        if (own == null && childGroups.Count > 0)
            SceneObject.Add<SortGroup>();
        else if (own != null && childGroups.Count == 0)
            Destroy(own);
    }
}
