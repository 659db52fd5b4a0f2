/*
 * Caps the amount an item loader offers at a market's free sell slots, and keeps the bar,
 * countdown and reset price in step with that market. The loader's events drive it: showing
 * subscribes to the static market events, selecting an item trims the count, and a refresh redraws
 * the bar. EveryFrame follows the sell timer. The market is read from the loader at each use, so
 * it can be null or differ between calls.
 */
namespace Vantor.Game;

/// <summary>Limits what an item loader hands to a market to its free slots, and shows the slots, their timer and the price for freeing them.</summary>
public class UIMarketLoaderLimiter : SceneComponent
{
    public enum Modes
    {
        HasSlots = 0,
        Filled = 1,
    }

    [Stored] UIComponentItemLoader loader;
    [Stored] UIValueSlider progressBar;
    [Stored] Button resetButton;
    [Stored] ItemPrefab resetCost;
    [Stored, Description("its modes are HasSlots and Filled")] ModeSwitcher _modeSwitcher;
    [Stored] Text timer;

    int shownSeconds = -1;

    public Modes mode
    {
        get => (Modes)_modeSwitcher.Mode;
        set => _modeSwitcher.Mode = (int)value;
    }

    EntityMarket Market => loader.ent as EntityMarket;

    protected override void WhenCreated()
    {
        loader.OnShow += OnShow;
        loader.OnHide += OnHide;
        loader.OnSelectItem += OnSelectItem;
        loader.OnRefresh += OnRefresh;
        resetButton.Clicks.Add(() => MarketController.ResetSellSlots(Market));
    }

    protected override void WhenDestroyed()
    {
        loader.OnShow -= OnShow;
        loader.OnHide -= OnHide;
        loader.OnSelectItem -= OnSelectItem;
        loader.OnRefresh -= OnRefresh;
        OnHide();
    }

    protected override void EveryFrame()
    {
        if (Market == null || MarketController.TimeSell(Market) == shownSeconds)
            return;
        // Stored before the reset, so while the time stays at 0 the early return keeps the reset
        // from running again every frame.
        shownSeconds = MarketController.TimeSell(Market);
        timer.text = Language.SecToTime(shownSeconds);
        resetCost.Init(MarketController.ResetSpeedupPrice(Market));
        // The market's own call waits while a window is open.
        if (shownSeconds == 0 && Market.soldItems > 0)
            MarketController.ResetSellSlots(Market);
    }

    void OnShow()
    {
        // Unsubscribing first keeps a second show without a hide from subscribing twice.
        OnHide();
        if (Market == null)
            return;
        MarketController.OnResetSellSlots += OnSoldItem;
        MarketController.OnSoldItem += OnSoldItem;
        shownSeconds = -1;
        progressBar.Set(Market.soldItems, Market.sellSlots, true);
        OnSoldItem(Market);
    }

    void OnHide()
    {
        MarketController.OnResetSellSlots -= OnSoldItem;
        MarketController.OnSoldItem -= OnSoldItem;
    }

    void OnSelectItem()
    {
        if (Market == null)
            return;
        if (!MarketController.IsSellTimerRun(Market))
            MarketController.ResetSellSlots(Market);
        // With 10 slots, 7 sold and a maxCount of 5, the cap is 3. With all 10 sold it is 0, and
        // the selection is cleared.
        loader.maxCount = Math.Min(loader.maxCount, Market.sellSlots - Market.soldItems);
        if (loader.maxCount > 0)
            loader.Refresh();
        else
        {
            loader.Clean();
            OnRefresh();
        }
    }

    void OnRefresh()
    {
        if (Market != null)
            ProgressBarSet(Market);
    }

    /// <summary>
    /// Handles both static events, which are raised for other markets too.
    /// </summary>
    void OnSoldItem(EntityMarket market)
    {
        if (market != Market)
            return;
        mode = MarketController.CanSellItems(market) ? Modes.HasSlots : Modes.Filled;
        ProgressBarSet(market);
    }

    /// <summary>
    /// Counts the selection as if already sold: 4 sold and 3 selected show as 7.
    /// </summary>
    void ProgressBarSet(EntityMarket market) => progressBar.Set(market.soldItems + (loader.selectedItem?.Count ?? 0), false);
}
