namespace Vantor.SDK;

/// <summary>One bundle in the bank's list.</summary>
public class BankItem : GUIItem
{
    [Stored, MayBeLeftOut] Image typeImage;
    [Stored] Text countText, priceText;
    [Stored, Description("the bundle's picture goes below it")] SceneObject bg;
    [Stored, Description("the badge goes below it")] SceneObject bagePlace;
    [Stored, MayBeLeftOut, Description("shown when an advertisement has led to the bank")] SceneObject adsSticker;
    [Stored, MayBeLeftOut, Description("takes the mode named like the bundle, or else 'default'")] ModeSwitcher modeSwitcher;
    [Stored, Description("shows the items after the first")] GUIList addItemsList;
    [Stored, Description("its argument is the profit in percent")] UILocale profitLocale;
    [Stored, Description("the least profit for which the profit label shows")] float showProfitThreshold = 0.1f;

    GoodsData good;
    SceneObject itemObject, currentBadge;

    public void Init(int id, GoodsData goods, Sprite typeSprite, SceneObject prefab, SceneObject badge, UIBank.BankPage page, bool ads, float profit)
    {
        Init();
        Replace(ref itemObject, prefab, bg);
        good = goods;
        typeImage.Sprite = typeSprite;
        priceText.text = goods.PriceText;
        if (profitLocale != null)
        {
            profitLocale.SceneObject.SetActive(profit >= showProfitThreshold);
            profitLocale.UpdateData(MathF.Round(profit * 100).ToString(CultureInfo.InvariantCulture));
        }
        if (goods.GetItems() is not [var first, .. var others])
        {
            EngineLog.Error($"[BankItem: {goods.GetID()}] Error: пустой бандл на продажу", this);
            return;
        }
        (countText.text, countText.Color) = (first.Label, page.textColor);
        ShowOthers(others);
        adsSticker.SetActive(ads);
        Replace(ref currentBadge, badge, bagePlace);
        modeSwitcher.SetMode(modeSwitcher.ModeIndex(goods.GetID()) > 0 ? goods.GetID() : "default");
    }

    /// <summary>The bank fades out after a purchase, and a second tap must not buy again.</summary>
    public void OnClick()
    {
        if (GUIManager.IsWindowOpened<UIBank>())
            UIBank.Buy(good);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SceneObject.Get<Button>().Clicks.Add(OnClick);
    }

    static void Replace(ref SceneObject placed, SceneObject template, SceneObject parent)
    {
        if (placed != null)
        {
            placed.SetActive(false);
            Destroy(placed);
        }
        placed = template == null ? null : template.Clone(parent.Transform);
        if (placed != null)
            (placed.Transform.LocalPosition, placed.Transform.LocalScale, placed.Transform.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
    }

    void ShowOthers(List<Item> others)
    {
        if (addItemsList == null)
            return;
        addItemsList.Clear();
        for (var i = 0; i < others.Count; i++)
            if (others[i].Count > 0)
                addItemsList.GetItem<ItemPrefab>(i).Init(others[i].Data, others[i].Count.ToString(CultureInfo.InvariantCulture));
    }
}
