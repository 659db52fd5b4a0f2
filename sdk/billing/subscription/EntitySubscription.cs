namespace Vantor.SDK;

/// <summary>Names the bundles of a subscription, and the effect that runs while the player has it.</summary>
public class EntitySubscription : EntityBase
{
    [Stored] SubscribeGood[] subscribeGoods = [];
    [Stored] EffectData subscriptionEffect;

    public SubscribeGood[] SubscribeGoods => subscribeGoods;
    public EffectData SubscriptionEffect => subscriptionEffect;

    public SubscribeMode Mode => !subscriptionEffect.IsActive ? SubscribeMode.Inactive : subscriptionEffect.IsPermanent ? SubscribeMode.Permanent : SubscribeMode.Timed;

    public string TimeText => Language.SecToTime(Math.Max(subscriptionEffect.SecondsTill, 0));

    /// <summary>The effects of the first bundle that have a name to show.</summary>
    public List<EffectData> NamedEffects => subscribeGoods[0].Good.GetEffects().FindAll(static effect => !string.IsNullOrEmpty(effect.LocalizedName?.Tag));

    /// <summary>The player's subscription of this type, or without a type the first. Null when there is none.</summary>
    public static EntitySubscription Find(EntityData type = null) => PlayerEntities.Current == null ? null
        : type != null ? PlayerEntities.Current.GetEntity(type) as EntitySubscription : PlayerEntities.Current.GetEntity<EntitySubscription>();

    /// <summary>The bundle that has been bought since the program started, or null.</summary>
    public GoodsData GetActiveGood() => Array.Find(subscribeGoods, static entry => entry.Good != null && entry.Good.IsActive)?.Good;
}
