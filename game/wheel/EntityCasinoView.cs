/*
 * Keeps one bubble over the wheel in step with whether, and how, it can be spun. Init binds the
 * view to its casino and subscribes to item changes, video readiness and repairs. Each of those
 * handlers just calls CheckFreeChips, which works out the wanted icon anew and then adds, swaps or
 * removes the bubble. The events are static, so Unsubscribe has to run when the view is released
 * or destroyed.
 */
namespace Vantor.Game;

/// <summary>Shows a bubble over the wheel while it can be spun, for a chip or for a video.</summary>
public class EntityCasinoView : SceneComponent, IEntityView
{
    public const string keyFreeChips = "FreeChip", keyAds = "Ads";

    [Stored, MayBeLeftOut, Description("its flag \"on\" is set when the view starts")] Animator anim;

    EntityCasino owner;
    /// <summary>
    /// Null while the group holds no bubble of this view; CheckFreeChips tells by it whether to add
    /// one or change its icon.
    /// </summary>
    BubbleIcon bubble;

    public BubbleNode BubbleNode => owner == null ? null : owner.BubbleNode;

    public void Init(EntityBase entity, EntityData data)
    {
        // Init may run again for another entity, and without this the handlers would be subscribed
        // twice.
        Unsubscribe();
        owner = entity as EntityCasino;
        if (owner == null)
            return;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        AdsVantor.OnVideoReady += CheckFreeChips;
        ComponentRepairable.OnRepaired += OnRepaired;
        CheckFreeChips();
    }

    void IEntityView.DeInit(EntityBase entity, EntityData data) => Unsubscribe();

    protected override void WhenStarted() => anim.SetBool("on", true);

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        AdsVantor.OnVideoReady -= CheckFreeChips;
        ComponentRepairable.OnRepaired -= OnRepaired;
    }

    void OnItemsUpdate(int id, double count, SceneObject source) => CheckFreeChips();

    void OnRepaired(EntityBase entity) => CheckFreeChips();

    void CheckFreeChips()
    {
        if (BubbleNode == null)
            return;
        // Chips go before a video: with 1 chip and a ready video, the chip icon is shown.
        var icon = !owner.IsRepaired ? null
            : PlayerItems.Current.ItemCount(owner.ChipId) > 0 ? owner.ChipIcon
            : AdsVantor.RewardVideoReady(owner.AdTag) ? owner.AdsIcon : null;
        if (icon == null)
        {
            // The node stays visible, because the repair and the buttons for moving the wheel use it too.
            if (bubble != null)
                BubbleNode.GroupRemove(keyFreeChips);
            bubble = null;
        }
        else if (bubble == null)
            bubble = BubbleNode.GroupAdd(keyFreeChips).AddPrefab<BubbleIcon>(BubbleType.Drop).Init(icon);
        else if (bubble.GetSprite() != icon)
            bubble.Set(icon);
    }
}
