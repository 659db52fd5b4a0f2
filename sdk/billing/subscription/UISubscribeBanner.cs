/*
 * Shows the subscription's effects, mode and remaining time in a banner, with the offer
 * information taken from its first good. While the banner is enabled, the start or finish of an
 * effect refills everything through Init, and each clock tick refreshes only the time.
 */
namespace Vantor.SDK;

/// <summary>Advertises the subscription inside another window.</summary>
public class UISubscribeBanner : OfferItem, IViewModel
{
    [Stored, Description("effects that it does not list")] EffectData[] bannedEffects = [];
    [Stored, Description("left out, the player's first subscription is shown")] EntityData entityData;

    public BDString TimeText { get; } = new();
    public BDEnum<SubscribeMode> Mode { get; } = new();
    public BDList<EffectData> Effects { get; } = new();

    /// <summary>
    /// Keeps the found entity until it is destroyed. A failed search is not remembered, so the next
    /// access searches again.
    /// </summary>
    public EntitySubscription EntitySubscription => field != null && !field.IsDestroyed ? field : field = EntitySubscription.Find(entityData);

    public void Init()
    {
        if (EntitySubscription == null)
            return;
        Effects.Replace(EntitySubscription.NamedEffects.FindAll(effect => Array.IndexOf(bannedEffects, effect) < 0));
        Mode.Value = EntitySubscription.Mode;
        UpdateTimer();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // The pattern also rejects a null or empty list of goods, and then no events are followed.
        if (EntitySubscription == null || EntitySubscription.SubscribeGoods is not [var first, ..])
            return;
        SetOfferInfo(first.Good, null);
        Init();
        PlayerEffects.OnEffectStart += Init;
        PlayerEffects.OnEffectFinish += Init;
        Clocks.OnTick += UpdateTimer;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        PlayerEffects.OnEffectStart -= Init;
        PlayerEffects.OnEffectFinish -= Init;
        Clocks.OnTick -= UpdateTimer;
    }

    /// <summary>
    /// Adapts Init to the effect events; whichever effect is passed, the whole banner is refilled.
    /// </summary>
    void Init(EffectData effectData) => Init();

    void UpdateTimer()
    {
        if (EntitySubscription != null && EntitySubscription.SubscriptionEffect.IsActive)
            TimeText.Value = EntitySubscription.TimeText;
    }
}
