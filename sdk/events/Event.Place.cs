/*
 * Measures the event, turns it and sets what takes taps. UpdateColliders gathers the map objects
 * and shapes below the event; FindBounds and UpdateClickable work on these lists. The gathering
 * therefore comes first, and is needed again when the objects below the event have changed.
 */
namespace Vantor.SDK;

/// <summary>The event as a thing on the map: its direction, its size and whether it takes taps.</summary>
public partial class Event : ISizeDefine, IPositionDefine, IEntityView
{
    const sbyte ClickPriority = 10;

    Bounds? bounds;
    List<IMapObject> mapObjects;
    List<HitShape> colliders;
    Quaternion initialDirection;

    /// <summary>A component on the event or below it that turns in its own way, such as a walking figure.</summary>
    public interface ITurnable
    {
        Transform Transform { get; }

        void TurnToward(Vector3 point);
    }

    public Vector3 Position => Transform.Position;

    public Vector3 Size => Bounds is var box ? new Vector3(box.Size.X, box.Max.Y, box.Size.Z) : default;

    /// <summary>The box around all map objects and shapes of the event. It is cached until <see cref="UpdateColliders"/>.</summary>
    public Bounds Bounds => bounds ?? FindBounds();

    public void SetDirection(Quaternion rotation)
    {
        // A figure turns by looking at a point one unit ahead of it: a yaw of 90 degrees turns (0,
        // 0, 1) into (1, 0, 0). The event's own rotation stays as it is then.
        if (SceneObject.GetBelow<ITurnable>() is { } figure)
            figure.TurnToward(figure.Transform.Position + Vector3.Transform(Vector3.UnitZ, rotation));
        else
            Transform.Rotation = rotation;
    }

    public void UpdateColliders()
    {
        mapObjects = SceneObject.GetAllBelow<IMapObject>(true);
        colliders = SceneObject.GetAllBelow<HitShape>(true);
        bounds = null;
    }

    public void UpdateClickable()
    {
        var isSolid = HasFlag(EventFlags.Solid);
        // A tap page is clickable with or without Solid; a solid page is clickable too, unless it
        // starts by touch. Solid with AutoStart gives true, Solid with Touch false. Without a page
        // the method is Manual and no flag holds, so the result is false.
        var isClickable = Method == ActivationMethod.Tap || (isSolid && Method != ActivationMethod.Touch);
        foreach (var mapObject in mapObjects ?? [])
        {
            if (!IsAlive(mapObject))
                continue;
            if (mapObject is MapCollider collider)
            {
                collider.IsClickableSet(this, isClickable, ClickPriority);
                collider.Enabled = isSolid;
                if (isClickable && !isSolid)
                    collider.IsDynamic = true;
            }
            else if (mapObject is SceneComponent component)
                component.Enabled = isClickable;
        }
        SceneObject.Layer = isClickable ? LayersManager.clickableLayer : 0;
    }

    void IEntityView.Init(EntityBase entity, EntityData entityData)
    {
        UpdateColliders();
        if (entity != null)
            entity.RequestComponent<CCEventSerializer>();
    }

    Bounds FindBounds()
    {
        // Both lists are filled together, so one null check serves for both. A dead entry means
        // that they are out of date.
        if (mapObjects == null || !mapObjects.TrueForAll(IsAlive) || !colliders.TrueForAll(IsAlive))
            UpdateColliders();
        var box = new Bounds(Position, Vector3.Zero);
        foreach (var mapObject in mapObjects)
        {
            var size = mapObject.GetSize(true);
            // The position is taken as the middle of the base: height 2 at y 0 gives a centre at y
            // 1 and a span from 0 to 2.
            box.Include(new Bounds(mapObject.transform.Position + Vector3.UnitY * size.Y / 2, size));
        }
        foreach (var collider in colliders)
            box.Include(collider.Bounds);
        bounds = box;
        return box;
    }
}
