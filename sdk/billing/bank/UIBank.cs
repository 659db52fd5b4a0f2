namespace Vantor.SDK;

/// <summary>The window that sells bundles. Each page belongs to one item, and opens when the player lacks that item.</summary>
public class UIBank : WindowBase
{
    const float ShortageTime = 3;

    static BankPage curPage;

    [Stored, Description("of BankItem")] GUIList items;
    [Stored] Text titleText;
    [Stored] ScrollView scrollRect;
    [Stored] BankPage[] pages = [];
    [Stored, Description("lists the bundles of all pages together")] bool ShowAllAtOnce;
    [Stored] BundleBadge[] badges = [];

    IOffersPanel _offersPanel;
    bool _adsSticker;

    /// <summary>Closes the bank, and buys the bundle.</summary>
    public static void Buy(GoodsData goods)
    {
        if (goods == null)
        {
            EngineLog.Error("Goods do not exists");
            return;
        }
        Close<UIBank>();
        GoodsController.Purchase(goods.ShopTag);
    }

    /// <summary>How much more of its first item a bundle gives for its price than the first bundle of its category: 0.2 is a fifth more.</summary>
    public static float GetProfitPercent(GoodsData pGood)
    {
        var reference = pGood.Owner.GetByCategory(pGood.Category)[0];
        if (pGood.GetItems() is not [var item, ..] || reference.GetItems() is not [var referenceItem, ..])
            return 0;
        var (price, referencePrice) = (pGood.GetPrice(), reference.GetPrice());
        return price > 0 && referenceItem.Count > 0 && referencePrice > 0 ? (float)item.Count / price / ((float)referenceItem.Count / referencePrice) - 1 : 0;
    }

    public void Open(int pItemId, bool pAdsSticker) => showPage(pItemId, pAdsSticker);

    public void OnItemRequested(int pItemId) => showPage(pItemId, false);

    public void showPage(int pItemId) => showPage(pItemId, _adsSticker);

    /// <summary>Does nothing for an item without a page.</summary>
    public void showPage(int pItemId, bool pAdsSticker)
    {
        if (!Array.Exists(pages, page => page.itemId == pItemId))
            return;
        if (IsOpened && ShowAllAtOnce)
        {
            ScrollTo(items.Transform.LocalPosition);
            return;
        }
        if (!IsOpened && !Open())
            return;
        _adsSticker = pAdsSticker;
        for (var i = pages.Length - 1; i >= 0; i--)
            Draw(pages[i], pages[i].itemId == pItemId);
        if (ShowAllAtOnce)
            PlaceExtraElements();
    }

    public override void OnClose()
    {
        base.OnClose();
        _adsSticker = false;
        _offersPanel?.CloseOffers();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _offersPanel = SceneObject.GetBelow<IOffersPanel>(true);
        Payment.OnBankWindowRequested += OnItemRequested;
        Payment.OnBankWindowRequestedFull += TellShortage;
        GUIController.CallBank += showPage;
        InterstitialReward.OpenBank += OpenAfterAdvertisement;
    }

    protected override void WhenDestroyed()
    {
        Payment.OnBankWindowRequested -= OnItemRequested;
        Payment.OnBankWindowRequestedFull -= TellShortage;
        GUIController.CallBank -= showPage;
        InterstitialReward.OpenBank -= OpenAfterAdvertisement;
        base.WhenDestroyed();
    }

    /// <summary>A player who wanted to pay for something else learns why the bank has opened.</summary>
    void TellShortage(int itemId, double missing, SceneObject source)
    {
        if (IsOpened && missing > 0)
            SoaringText.ShowAnchored(Language.Get("bank_missing", missing.ToStringShortened()), ShortageTime, titleText.Area);
    }

    void OpenAfterAdvertisement(int itemId) => Open(itemId, true);

    void Draw(BankPage page, bool isSelected)
    {
        if (page.button != null)
            page.button.Init(page.icon, 0, isSelected, page.itemId, showPage, "");
        foreach (var element in page.extraElements)
            element.SetActive(isSelected || ShowAllAtOnce);
        if (!isSelected)
            return;
        curPage = page;
        LoadItems(page.pageName);
        titleText.text = string.IsNullOrEmpty(page.titleLocaleKey) ? "" : page.titleLocaleKey.Localize();
        ScrollTo(items.Transform.LocalPosition);
    }

    /// <summary>Puts each page's extra elements before that page's entries.</summary>
    void PlaceExtraElements()
    {
        var position = 0;
        foreach (var page in pages)
        {
            for (var i = 0; i < page.extraElements.Length && page != pages[0]; i++)
                page.extraElements[i].Transform.SiblingIndex = position + i;
            position += page.extraElements.Length + page.prefabs.Length;
        }
    }

    void ScrollTo(Vector3 position)
    {
        if (scrollRect == null)
            return;
        var content = scrollRect.Content.LocalPosition;
        scrollRect.Velocity = Vector2.Zero;
        scrollRect.Content.LocalPosition = GUIManager.IsLandscape ? new(position.X, content.Y, 0) : new(content.X, position.Y, 0);
    }

    void LoadItems(int category)
    {
        StopAllCoroutines();
        StartCoroutine(Load([.. ShowAllAtOnce ? GoodsDatabase.GetWithCategory(Array.ConvertAll(pages, static page => page.pageName)) : GoodsDatabase.GetWithCategory(category)]));
    }

    IEnumerator Load(List<GoodsData> bundles)
    {
        items.Clear();
        bundles.RemoveAll(bundle => PageOf(bundle) == null);
        yield return null;
        _offersPanel?.CreateOffers();
        for (var i = 0; i < bundles.Count; i++)
        {
            var (bundle, page) = (bundles[i], PageOf(bundles[i]));
            items.GetItem<BankItem>(i).Init(i, bundle, page.icon, page.GetPrefab(bundle.GetID()), GetBadgeForBundle(bundle.GetID()), page, _adsSticker, GetProfitPercent(bundle));
            yield return Yield.Seconds(GUIItemAnimDelay.GetDelayForIndex(i) - (i == 0 ? 0 : GUIItemAnimDelay.GetDelayForIndex(i - 1)));
        }
    }

    BankPage PageOf(GoodsData bundle) => Array.Find(ShowAllAtOnce ? pages : [curPage], page => page.GetPrefab(bundle.GetID()) != null);

    SceneObject GetBadgeForBundle(string bundleID) => Array.FindLast(badges, badge => Array.IndexOf(badge.key, bundleID) >= 0)?.badge;

    public class BankPage
    {
        [Category, Description("the category of the bundles that it lists")] public int pageName;
        public string titleLocaleKey = "";
        public TabItem button;
        [Id(typeof(ItemDatabase)), Description("a request for this item opens the page")] public int itemId;
        public Sprite icon;
        [Description("of the entries' counts")] public Color textColor = Color.White;
        [Description("the picture of each bundle; one without a picture is not listed")] public Link[] prefabs = [];
        [Description("shown with the page")] public SceneObject[] extraElements = [];

        public SceneObject GetPrefab(string bundleTag) => Array.FindLast(prefabs, link => link.Tag == bundleTag)?.Prefab;
    }

    public class Link
    {
        [Id(typeof(GoodsDatabase)), Description("the bundle")] public int tag;
        public SceneObject Prefab;

        public string Tag => GoodsDatabase.Get(tag) is { } goods ? goods.GetID() : null;
    }

    public class BundleBadge
    {
        public SceneObject badge;
        [Description("the bundles that show it")] public string[] key = [];
    }
}
