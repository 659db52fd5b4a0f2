/*
 * Begin puts each target at the anchor plus Position plus a random offset, and then has its map
 * object, if there is one, apply the new place to the map.
 */
namespace Vantor.SDK;

/// <summary>Puts the entity targets somewhere on the map.</summary>
public class TutorialActionSetPosition : TutorialAction
{
    [Description("whether the first target stays, and the others are placed relative to it")]
    public bool FirstEntityAsRoot;

    public Vector3 Position;

    [Description("the size of the box in which they are scattered")]
    public Vector3 RandomOffset;

    protected override void Begin()
    {
        var entities = GetTargets<EntityBase>().ToList();
        var hasAnchor = FirstEntityAsRoot && entities.Count > 0;
        // Without an anchor entity this is zero, which makes Position a world position instead of
        // an offset.
        var anchor = hasAnchor ? entities[0].ViewObjectWorldPosition : Vector3.Zero;
        foreach (var entity in entities[(hasAnchor ? 1 : 0)..])
        {
            // The factors run from -0.5 to 0.5, so a RandomOffset.X of 4 scatters by up to 2 to
            // either side.
            entity.ViewObjectWorldPosition = anchor + Position + RandomOffset.RandomXYZ(-0.5f, 0.5f);
            if (entity.GetData<ComponentMapObjectData>() is { } map && map.mapObject != null)
                map.mapObject.ApplyToMap();
        }
        Complete();
    }
}
