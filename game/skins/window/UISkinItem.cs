/*
 * Shows a skin's texts, price, state and remaining time in a list cell. Init binds the cell to a
 * skin, Reset redraws what can change, and Deinit lets the skin go. The buttons act on the skin
 * and then report its id through onClick.
 */
namespace Vantor.Game;

/// <summary>One skin in the list of the skins window.</summary>
public class UISkinItem : GUIItem
{
    [Stored] Image icon;

    [Stored, MayBeLeftOut]
    Text title, description, unlockedDescription;

    [Stored, Description("IconPrefab cells")]
    GUIList priceList;

    [Stored, Description("is given the seconds that a lent skin has left")]
    UIValueSlider timeSlider;

    [Stored] SceneObject newMarker;

    [Stored, Description("mode 1 while the skin is selected")]
    ModeSwitcher activeSwitcher;

    [Stored, Description("mode 1 while the skin is lent")]
    ModeSwitcher timerSwitcher;

    [Stored, Description("its modes are Activated, Unlocked, Locked and Buyable")]
    ModeSwitcher stateSwitcher;

    [Stored] Button selectButton;

    [Stored, MayBeLeftOut]
    Button buyButton, activateButton;

    Skin skin;
    Action<int> onClick;

    long SecondsLeft => Clocks.SecondsTill(skin.EndTime);

    /// <param name="onClick">Gets the id of the skin.</param>
    public void Init(Skin skin, bool isNew, bool isActive, Action<int> onClick)
    {
        Init();
        (this.skin, this.onClick) = (skin, onClick);
        icon.Sprite = skin.Icon;
        skin.ShowTexts(title, description, unlockedDescription);
        // Deinit empties the price list, so a reused cell does not show an old price here.
        if (skin.IsBuyable && !skin.IsUnlocked)
            skin.ShowPrice(priceList);
        Reset(isActive, isNew);
        if (skin.IsTemporary)
            timeSlider.Set(SecondsLeft, true);
    }

    public void Reset(bool isActive, bool isNew)
    {
        // The enum's numbers serve as mode indexes, so the switcher's modes must keep their order.
        stateSwitcher.Mode = (int)skin.GetState();
        activeSwitcher.Mode = isActive ? 1 : 0;
        timerSwitcher.Mode = skin.IsTemporary ? 1 : 0;
        newMarker.SetActive(isNew);
        // Removing the handler first leaves at most one subscription however often Reset runs, and
        // none once the skin is no longer lent.
        Clocks.OnTick -= OnClockTick;
        if (skin.IsTemporary)
            Clocks.OnTick += OnClockTick;
    }

    public override void Deinit()
    {
        // This must come before skin is set to null, because a tick reads its end time.
        Clocks.OnTick -= OnClockTick;
        base.Deinit();
        priceList.Clear();
        (skin, onClick) = (null, null);
    }

    /// <summary>
    /// After Deinit onClick is null, and then skin.ID is not evaluated either.
    /// </summary>
    public void Click() => onClick?.Invoke(skin.ID);

    /// <summary>
    /// Click is handed over as the callback, so it runs only after the payment has gone through.
    /// </summary>
    public void TryBuySkin() => skin.Buy(Click);

    public void TryActivateSkin()
    {
        SkinManager.Current.TryActivate(skin);
        Click();
    }

    protected override void WhenCreated()
    {
        selectButton.Clicks.Add(Click);
        buyButton.Clicks.Add(TryBuySkin);
        activateButton.Clicks.Add(TryActivateSkin);
    }

    protected override void WhenDisabled() => Clocks.OnTick -= OnClockTick;

    void OnClockTick() => timeSlider.Set(SecondsLeft, false);
}
