namespace Vantor.Game;

/// <summary>Makes what the orders of the last opened board ask for the player's item targets.</summary>
public class MergeDeliveryTargetsSetter : AbstractTargetsSetter
{
    EntityDelivery currentDelivery;

    public override event Action OnTargetsChanged;

    public override void Init()
    {
        MergeDeliveryConnector.OnLoadDeliveryData += OnLoadDeliveryData;
        DeliveryController.OnGenerate += Refresh;
        Tasks.OnGlobalUpdate += Refresh;
    }

    public override void DeInit()
    {
        MergeDeliveryConnector.OnLoadDeliveryData -= OnLoadDeliveryData;
        DeliveryController.OnGenerate -= Refresh;
        Tasks.OnGlobalUpdate -= Refresh;
    }

    public override bool Contains(ItemData item) => currentDelivery.Wants(item);

    void OnLoadDeliveryData(EntityDelivery _entity)
    {
        currentDelivery = _entity;
        Refresh(_entity);
    }

    void Refresh(object cause)
    {
        if (currentDelivery != null)
            OnTargetsChanged?.Invoke();
    }
}
