namespace Vantor.Game;

/// <summary>What the skins window, its cells and its preview have in common.</summary>
static class ExSkinViews
{
    /// <summary>Each label may be null. A blank unlock description leaves its label as it is.</summary>
    public static void ShowTexts(this Skin skin, Text title, Text description, Text unlockDescription)
    {
        if (title != null)
            title.text = skin.Title;
        if (description != null)
            description.text = skin.Description;
        if (unlockDescription != null && !string.IsNullOrWhiteSpace(skin.UnlockDescription))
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

    /// <summary>The button may be null.</summary>
    public static void AddClick(this Button button, Action action)
    {
        if (button != null)
            button.Clicks.Add(action);
    }
}
