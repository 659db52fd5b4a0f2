namespace Vantor.Game;

/// <summary>On the view of a repaired delivery building, resets its deliveries when an old profile has brought an invalid request.</summary>
public class LegacyAdapter : SceneComponent, IEntityView
{
    EntityDelivery owner;

    public void Init(EntityBase _base, EntityData _data)
    {
        if (owner != null)
            return;
        owner = _base as EntityDelivery;
        if (owner == null || owner.GetData<ComponentRepairableData>() is not { IsRepaired: true })
            return;
        DeliveryController.AfterLoadInit(owner);
        if (Array.TrueForAll(owner.Requests, IsValid))
            return;
        Array.Clear(owner.Requests);
        DeliveryController.Reset(owner);
        owner.GetCustomComponent<CCDeliveryTaskGroup>()?.Init();
    }

    bool IsValid(QuestInfo request) => request is { IsComplete: false, questGiver: >= 0 } && request.questGiver < owner.DeliveryTargets.Length;
}
