/*
 * Turns the price announced by a window into the offer of one video. A provider on providerObject
 * raises OnPriceUpdate, Refresh passes the price to Choose, and the base class's Init takes the
 * reward, the provider's callback and the ad tag. Providers are found and subscribed at creation
 * and released at destruction. They share the one offer, so a later event works on the same
 * rewards, tag and callback.
 */
namespace Vantor.SDK;

/// <summary>A video button that picks its reward from the price that a window asks for: one unit of the first item, or a special reward.</summary>
public class SmartVideoButton : UIVideoButton
{
    [Description("rewards for certain items of the price")] public List<AdaptiveRewardSettings> specialSettings = [];
    [Description("carries the components that tell the price")] public SceneObject providerObject;

    readonly Dictionary<int, AdaptiveRewardSettings> settings = [];
    List<IPriceProvider> providers = [];
    string defaultId;

    /// <summary>
    /// The base judges by the ad tag alone, so an offer without rewards is turned to HasNotVideo
    /// afterwards. The hub's events and the clock reach this override too.
    /// </summary>
    public override void Refresh()
    {
        base.Refresh();
        if (rewards.Count == 0)
            Mode = Modes.HasNotVideo;
    }

    public void Refresh(IPriceProvider provider, IReadOnlyList<Item> price)
    {
        List<Item> items = [.. price ?? []];
        foreach (var special in specialSettings)
            if (special.counter != null)
                special.counter.SetActive(items.Exists(item => item.id == special.reward.id));
        if (items.Count == 0)
            rewards = [];

        var (id, setting) = Choose(items);
        // Without an id, Init drops the old callback but keeps the tag. The other branches name
        // their tag, because the previous price may have left another item's uniqueTag in
        // actionId.
        if (id == null)
            Init();
        else if (setting == null)
            Init(new Item(id.Value, 1), provider.OnRewarded, defaultId);
        else
            Init(setting.reward.AsItem(new Expression.Arg("L", Player.Current.level)), provider.OnRewarded, TagOf(setting));
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Mode = Modes.HasNotVideo;
        // Taken before any price arrives, since Init overwrites actionId.
        defaultId = actionId;
        if (providerObject != null)
            providers = providerObject.GetAll<IPriceProvider>();
        else
            Init();
        providers.ForEach(provider => provider.OnPriceUpdate += Refresh);
        foreach (var special in specialSettings)
            settings[special.reward.id] = special;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        providers.ForEach(provider => provider.OnPriceUpdate -= Refresh);
    }

    string TagOf(AdaptiveRewardSettings setting) => setting is { useUniqueTag: true } ? setting.uniqueTag : defaultId;

    (int? Id, AdaptiveRewardSettings Setting) Choose(List<Item> price)
    {
        (int? Id, AdaptiveRewardSettings Setting) chosen = default;
        foreach (var item in price)
        {
            var setting = settings.GetValueOrDefault(item.id);
            if (AdsVantor.GetPoolSize(TagOf(setting)) < 1)
                continue;
            // For a price of A and B, both with a filled pool, a highPriority B replaces an A
            // without a setting. If A has a setting of its own, A stays.
            if (setting is { highPriority: true } && chosen.Setting == null)
                return (item.id, setting);
            if (chosen.Id == null)
                chosen = (item.id, setting);
        }
        return chosen;
    }

    public class AdaptiveRewardSettings
    {
        [Description("the item, with a formula of the level L for its count")] public ItemDynamic reward = new();
        [Description("wins over an earlier item of the price that has no setting")] public bool highPriority;
        [Description("the video uses uniqueTag instead of the button's tag")] public bool useUniqueTag;
        [Description("an ad tag of its own, in place of the button's")] public string uniqueTag = "";
        [Description("shown while the price holds this item")] public SceneObject counter;
    }
}
