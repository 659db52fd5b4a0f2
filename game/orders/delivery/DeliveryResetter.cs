namespace Vantor.Game;

/// <summary>Gives delivery buildings new orders after an update.</summary>
public class DeliveryResetter : VCResetEntities
{
    public static void ResetEntity(EntityBase ent)
    {
        if (ent is EntityDelivery building)
            DeliveryController.GenerateRequests(building, true);
    }

    protected override void ApplyPack(Player _player, VersionUpdateInfo _pack) => _pack.Select(_player).ForEach(ResetEntity);
}
