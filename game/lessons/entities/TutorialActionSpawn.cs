/*
 * Begin settles on one place, then either tops up the player's entities of a type to Count or
 * clones the template Count times. Entities pass through Prepare, which can make them targets, set
 * their state and decide where their view stands. Clones are kept in SpawnPool under the lesson's
 * root, so that they can be destroyed when the lesson stops. The stage completes within Begin.
 */
namespace Vantor.Game;

/// <summary>Creates entities, which stay, or copies of a template, which are destroyed when the lesson stops.</summary>
public class TutorialActionSpawn : TutorialAction
{
    public enum Option
    {
        Entity = 0,
        SceneObject = 1,
    }

    const int SearchRange = 4, FreeSpaceRadius = 20, AnyGround = -1;

    static readonly UntilStop<List<SceneObject>> SpawnPool = new(static (_, copies) => copies.ForEach(static copy => Destroy(copy)));

    public Option SpawnType;

    [Description("what is created, or exists already, replaces the targets")]
    public bool SetTarget;

    public EntityData Entity;

    [Description("the template")]
    public SceneObject Object;

    [Description("how many the player has afterwards")]
    public byte Count = 1;

    public Vector3 Position;

    [Description("the position counts from the first entity target, and avoids water and buildings")]
    public bool FromTarget;

    [Description("of a template's copies, in degrees")]
    public Vector3 Rotation;

    [Description("the views are put exactly at the position, in world space")]
    public bool ForcePosition;

    public bool SetState;
    public EntityState State;

    [Description("entities that exist already are neither counted nor moved")]
    public bool IgnoreExisting;

    Vector3 place;

    protected override void Begin()
    {
        // Worked out before the targets are cleared below, since it may count from one of them.
        place = FromTarget && GetTarget<EntityBase>() is { } origin ? OpenGroundNear(origin.Position + Position) : Position;
        if (SetTarget)
        {
            Targets.Clear();
            UITargets.Clear();
        }
        if (SpawnType == Option.Entity)
            SpawnEntities();
        else
            SpawnObjects();
        TargetsChanged();
        Complete();
    }

    protected override string Autoname() => SpawnType == Option.Entity
        ? Entity != null ? "Spawn: " + Entity.ObjectName : "Null Entity"
        : Object != null ? "Spawn: " + Object.ObjectName : "Null Object";

    /// <summary>
    /// Without a grid, or with no open ground in range, the point is used as it is.
    /// </summary>
    static Vector3 OpenGroundNear(Vector3 point) => NavGrid.Current is { } grid && grid.Sample(point, SearchRange, AnyGround, out var open) ? open : point;

    void SpawnEntities()
    {
        // This is a copy made before anything is created, so new entities are not prepared a
        // second time by the loop below.
        List<EntityBase> existing = IgnoreExisting ? [] : [.. PlayerEntities.Current.GetEntities(Entity)];
        // With a Count of 3 and one existing entity, this creates two. With four existing it
        // creates none, and all four are still moved to the place.
        for (var count = existing.Count; count < Count; count++)
            Prepare(EntityBase.Create(Entity, place));
        foreach (var entity in existing)
        {
            entity.ViewObjectPosition = place;
            Prepare(entity);
        }
    }

    void Prepare(EntityBase entity)
    {
        if (SetTarget)
            Targets.Add(entity);
        if (SetState)
            entity.StateChange(State);
        // The view is created whatever the options are. A fixed position is kept even if something
        // stands there; only a place taken from a target is searched for free space, and not when
        // the view has been forced into place.
        if (entity.ViewObjectCreate() is { } view && ForcePosition)
            view.Transform.Position = place;
        else if (FromTarget)
            StepAside(entity);
    }

    /// <summary>Open ground may be taken by a thing that walkers can cross, such as a flower bed.</summary>
    void StepAside(EntityBase entity)
    {
        var free = place;
        // Only an entity with a map object that is not dynamic has to avoid others. If there is no
        // free space within the radius, it stays where it is.
        if (entity.GetData<ComponentMapObjectData>() is not { IsDynamic: false, mapObject: { } mapObject }
            || !Map.FindFreeSpace(mapObject, place, ref free, FreeSpaceRadius))
            return;
        entity.ViewObjectWorldPosition = free;
        // Comes after the move, so that the object is entered on the map at its new position.
        mapObject.ApplyToMap();
    }

    void SpawnObjects()
    {
        // Several spawn stages of one lesson share this list, so their copies are destroyed
        // together.
        var copies = SpawnPool[Root] ??= [];
        for (var i = 0; i < Count; i++)
        {
            var copy = Object.Clone(null);
            (copy.Transform.Position, copy.Transform.Euler) = (place, Rotation);
            copies.Add(copy);
            if (SetTarget)
                UITargets.Add(copy);
        }
    }
}
