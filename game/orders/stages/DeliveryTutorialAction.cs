namespace Vantor.Game;

/// <summary>A stage about the player's delivery building of one type. Without that building it logs a message and completes.</summary>
public abstract class DeliveryTutorialAction : TutorialAction
{
    [Description("the building's type")] public EntityData.Reference deliveryData;

    protected abstract void Begin(EntityDelivery building);

    protected sealed override void Begin()
    {
        if (PlayerEntities.Current.GetEntity(deliveryData.Entry) is EntityDelivery building)
            Begin(building);
        else
            GiveUp($"the player has no delivery building {deliveryData}");
    }
}
