namespace Vantor.Game;

public static class DeliveryHelper
{
    /// <summary>The name keys of the targets of an entity type. The list is empty for other types than delivery buildings.</summary>
    public static List<string> GetDeliveryTargetTags(int entityId)
    {
        var type = EntityDatabase.Get(entityId);
        return type != null && type.SerializedBahaviour is IHaveDeliveryTarget owner
            ? [.. Array.ConvertAll(owner.GetDeliveryTargets(), static target => target.Name.Tag)]
            : [];
    }

    public static void TransportInPark(EntityDelivery entity) => DeliveryController.TransportInPark(entity);

    /// <summary>The target for which the order was made, or null.</summary>
    public static DeliveryTarget TargetOf(this IHaveDeliveryTarget owner, QuestInfo request) =>
        request == null ? null : owner.GetDeliveryTargets().Get(request.questGiver);
}
