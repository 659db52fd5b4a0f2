namespace Vantor.SDK;

/// <summary>Names the event on the view of the player's first entity of a type.</summary>
public class EntityEventReference : IEventReference
{
    [Stored] EntityData.Reference entity;

    [Stored, Description("the scene in which the entity stands")]
    string scene = "";

    public Event Board => FindEvent(entity.Entry);
    public string Scene => scene;
    public bool IsDefined => entity.Entry != null;

    /// <summary>Returns null while the entity has no view.</summary>
    public static Event FindEvent(EntityBase owner) => owner != null ? owner.GetViewComponent<Event>() : null;

    public static Event FindEvent(EntityData type) => type != null && PlayerEntities.Current != null ? FindEvent(PlayerEntities.Current.GetEntity(type)) : null;

    /// <summary>Whether the view template of the type has an event.</summary>
    public static bool CheckContainsEvent(int entityId) =>
        EntityDatabase.Get(entityId) is var type && type != null && type.prefab != null && type.prefab.Get<Event>() != null;

    public bool IsTarget(Event target) => Board == target;

    public bool IsTarget(string guid) => false;

    public override string ToString() => scene.Length == 0 ? entity.ToString() : $"{entity} from {scene}";
}
