namespace Vantor.Game;

/// <summary>The main view of a delivery building that drives no vehicle. A tap collects the waiting rewards.</summary>
public class EntityDeliveryViewMiscLegacy : DeliveryMainView
{
    public QuestInfo[] Requests => owner == null ? null : owner.Requests;

    public override bool OnTap(bool isOwner) =>
        isOwner && (collectOnTap || !owner.NeedAllTaskComplete) && TryCollectRewards();
}
