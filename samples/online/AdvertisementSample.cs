/*
 * Swaps the game's ad tags for those of its own table while it lives, and shows what the player
 * owns and whether an interstitial is due. Run waits until tags, player and ad service are ready,
 * saves the tags, sets everything up and then refreshes the two texts four times a second.
 * WhenDestroyed puts the saved tags back, shuts the booster down and hides the banners.
 */
namespace Vantor.Samples;

/// <summary>Switches on everything that the game keeps off: its own ad table, interstitials after a window, and banners.</summary>
public sealed class AdvertisementSample : SceneComponent, IViewModel, IPriceProvider
{
    [Description("replaces the game's ad table while the page is open")] public TextAsset Table;
    [Description("the window after which an interstitial comes")] public TypeSerialized TrackedWindow;
    [Description("what the page asks for; the second video button picks its reward from what is missing")] public List<Item> Price = [];

    List<AdTag> gameTags;

    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    public BDAdsBooster Booster { get; } = new("sample");
    public BDBool CanBoost => Booster.CanBoost;
    public BDAction Boost => Booster.BoostAction;
    public BDString Owned { get; } = new();
    public BDString Interstitial { get; } = new();

    /// <summary>
    /// Tells subscribers which items of Price the player still lacks, so the offer follows what has
    /// been earned.
    /// </summary>
    public void OnRewarded() => OnPriceUpdate?.Invoke(this, PlayerItems.Current.NotEnought(Price));

    protected override void WhenStarted() => StartCoroutine(Run());

    protected override void WhenDestroyed()
    {
        // The tags are still null when Run never got past its wait; nothing was changed then, so
        // there is nothing to undo.
        if (gameTags == null || App.IsQuitting)
            return;
        Booster.DeInit();
        AdsVantor.Tags.Clear();
        AdsVantor.Tags.AddRange(gameTags);
        SceneObject.First<InterstitialsVantor>().trackedWindows.Remove(TrackedWindow);
        SceneObject.First<MediationBanners>().Hide();
        BundleManager.GetData<BundleDataAds>().UseBanners = false;
    }

    IEnumerator Run()
    {
        yield return Yield.Until(() => AdsVantor.Tags.Count > 0 && Player.Current.IsLoaded && Services.Ads.IsInitialised);
        // This must be a copy, since the next line empties the shared list itself.
        gameTags = [.. AdsVantor.Tags];
        AdsVantor.Tags.Clear();
        AdsVantor.MergeTags(AdTagCsvParser.ParseCsv(Table.Text));
        SceneObject.First<InterstitialsVantor>().trackedWindows.Add(TrackedWindow);
        SceneObject.First<BannersVantor>().minLevel = 0;
        BundleManager.GetData<BundleDataAds>().UseBanners = true;
        SceneObject.First<MediationBanners>().Init();
        SceneObject.All<AdBase>().ForEach(source => source.EnqueueLoad());
        Booster.Init();
        // Called once without a reward, so that subscribers learn the missing items from the
        // start.
        OnRewarded();
        while (true)
        {
            var items = PlayerItems.Current;
            Owned.Value = $":coin: {items.ItemCount("coin")}    :wheat: {items.ItemCount("wheat")}    :egg: {items.ItemCount("egg")}    :clover: {items.ItemCount("clover")}";
            Interstitial.Value = InterstitialsVantor.IsInterstitialAdReady() ? "An interstitial is due"
                : InterstitialsVantor.HaveLimit ? "One a minute: not yet"
                : "No more today";
            yield return Yield.Seconds(0.25f);
        }
    }
}
