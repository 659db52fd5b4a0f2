namespace Vantor.SDK;

/// <summary>The component kind of entities that stand on the map.</summary>
public class ComponentMapObject : ComponentController<ComponentMapObjectSettings, ComponentMapObjectData>
{
    [Description("the rules of where things may stand; each category picks from them with its nodeCheckerMask")]
    public List<NodeCheckerBase> NodeCheckers = [];

    public override string NameShort => "MAP";
    public override string NameFull => "Map Object";

    /// <summary>The size of a type, not flipped. Null without a type or its map data.</summary>
    public static Vector3? GetSize(EntityData type) => type != null && type.GetData<ComponentMapObjectData>() is { } data ? data.Size : null;

    public static Vector3? GetSize(EntityBase entity) => entity == null ? null : GetSize(entity.EntityData);

    public static Bounds? GetBounds(EntityData type, Vector3 position, bool isFlipped) =>
        GetSize(type) is { } size ? new Bounds(position, size.FlipXZ(isFlipped)) : null;

    public static Bounds? GetBounds(EntityBase entity, bool isFlipped) =>
        entity == null ? null : GetBounds(entity.EntityData, entity.ViewObjectPosition, isFlipped);
}
