namespace Vantor.Game;

/// <summary>What the main views of delivery buildings share: taps, being blocked during a trip, and the effect of a doubling video.</summary>
public abstract class DeliveryMainView : DeliveryViewBase
{
    const byte BlockPriority = 5;

    [Stored, Description("a tap collects the waiting rewards")] protected bool collectOnTap = true;
    [Stored, Description("the building cannot be tapped while its vehicle is away")] bool disableMapObjectOnSend;
    [Stored, Description("the trigger that the animators get when a video has doubled a reward")] string adsEffects = "";
    [Stored] Animator[] animator = [];

    protected ComponentMapObjectData map { get; private set; }

    /// <summary>Returns true when the tap is used up, so that no window opens.</summary>
    public abstract bool OnTap(bool isOwner);

    /// <summary>Returns whether any reward was paid.</summary>
    protected bool TryCollectRewards() =>
        !owner.IsTimerInProgress && (!owner.NeedAllTaskComplete || owner.IsAllRequestsComplete) && DeliveryController.GetRewards(owner);

    protected override void Subscribe()
    {
        map = owner.GetData<ComponentMapObjectData>();
        map.OnSelectFirst += OnSelectFirst;
        DeliveryController.OnRequestComplete += Block;
        DeliveryController.OnTransportInPark += Unblock;
        DeliveryController.OnGetAdsBonus += PlayAdsEffect;
    }

    protected override void Unsubscribe()
    {
        map.OnSelectFirst -= OnSelectFirst;
        map.IsClickableReset(this);
        DeliveryController.OnRequestComplete -= Block;
        DeliveryController.OnTransportInPark -= Unblock;
        DeliveryController.OnGetAdsBonus -= PlayAdsEffect;
    }

    bool OnSelectFirst(bool isOwner) => !owner.NeedsRepair && OnTap(isOwner);

    void Block(EntityDelivery building, QuestInfo request)
    {
        if (building == owner && disableMapObjectOnSend)
            map.IsClickableSet(this, false, BlockPriority);
    }

    void Unblock(EntityDelivery building)
    {
        if (building == owner)
            map.IsClickableReset(this);
    }

    void PlayAdsEffect(EntityDelivery building)
    {
        if (building != owner || string.IsNullOrWhiteSpace(adsEffects))
            return;
        foreach (var one in animator)
            one.SetTrigger(adsEffects);
    }
}
