namespace Vantor.Game;

/// <summary>What the skins window, its cells and its preview have in common.</summary>
static class ExSkinViews
{
    /// <summary>A blank unlock description leaves its label as it is.</summary>
    public static void ShowTexts(this Skin skin, Text title, Text description, Text unlockDescription)
    {
        (title.text, description.text) = (skin.Title, skin.Description);
        if (!string.IsNullOrWhiteSpace(skin.UnlockDescription))
            unlockDescription.text = skin.UnlockDescription;
    }

    public static void ShowPrice(this Skin skin, GUIList list)
    {
        list.Clear();
        foreach (var item in skin.Price)
            list.GetItem<IconPrefab>().Init(item.Icon, item.Label);
    }

    /// <summary>Takes the price and gives the skin for ever. Nothing is taken for a skin that is not on sale or is owned already.</summary>
    public static void Buy(this Skin skin, Action onBought)
    {
        if (!skin.IsBuyable || (skin.IsUnlocked && !skin.IsTemporary))
            return;
        Payment.Pay(skin.Price, () =>
        {
            skin.TryUnlock(Skin.Permanent);
            onBought();
        }, null, null, default(PaymentTag));
    }
}
