namespace Vantor.Game;

// The message, the time and the action button below the boxes.
public partial class UIMarketInterface
{
    [Stored] Text bottomMessage, timeMessage;
    [Stored] SceneObject timePanel;
    [Stored, Description("the caption and the price on the action button")] Text buttonText, buttonIconCount;
    [Stored, Description("holds that price")] SceneObject buttonItemPanel;
    [Stored, MayBeLeftOut, Description("mode 0 while the action is free, mode 1 while it has a price")] ModeSwitcher actionModes;

    Coroutine timerRoutine;

    void ShowFooter()
    {
        if (mode == Mode.Buy)
            RefreshImport();
        else if (!Trader.SellAsPack)
            this.StartCoroutine(RefreshSellTimer(), ref timerRoutine);
        else if (!Trader.IsAvailable)
            this.StartCoroutine(RefreshExport(), ref timerRoutine);
        else if (Trader.GetItemsSelling() is { Count: > 0 } loaded)
        {
            ShowMessage("traderSellTime".Localize(), Language.SecToTime(Trader.GetWaitTime(loaded)));
            ShowAction("traderDoSell");
        }
        else
        {
            ShowMessage("traderSellEmpty".Localize());
            ShowAction(null);
        }
    }

    void RefreshImport()
    {
        var restock = Trader.GetClosestRestockTime();
        // The time panel has an hourglass, which stands for a wait.
        ShowMessage("fair_import_time".Localize() + " "
            + (Trader.IsRestockHours ? Language.HourToString(restock.Hour) : restock.ToString("H:mm", CultureInfo.InvariantCulture)));
        ShowAction("speed_up", Trader.RestockPrice);
    }

    IEnumerator RefreshSellTimer()
    {
        while (Trader.SaleSecondsLeft > 0)
        {
            ShowMessage("time_to_sell".Localize(), Language.SecToTime(Trader.SaleSecondsLeft));
            ShowAction(Trader.SellSpeedUpPrice > 0 ? "traderSellSpeedup" : null, Trader.SellSpeedUpPrice);
            yield return Yield.Seconds(1);
        }
        ShowMessage("fair_export_time".Localize());
        ShowAction(null);
    }

    /// <summary>Runs until the vehicle's return redraws the window.</summary>
    IEnumerator RefreshExport()
    {
        while (true)
        {
            ShowMessage("traderSellBottom".Localize(), Language.SecToTime(Trader.SaleSecondsLeft));
            ShowAction(Trader.IsSaleRunning ? "traderSellSpeedup" : null, Trader.SellSpeedUpPrice);
            yield return Yield.Seconds(1);
        }
    }

    void ShowMessage(string message, string time = "")
    {
        (bottomMessage.text, timeMessage.text) = (message, time);
        timePanel.SetActive(time.Length > 0);
    }

    /// <param name="captionKey">Null hides the button.</param>
    void ShowAction(string captionKey, double price = 0)
    {
        actionButton.SceneObject.SetActive(captionKey != null);
        buttonItemPanel.SetActive(price > 0);
        actionModes.Mode = price > 0 ? 1 : 0;
        if (captionKey != null)
            (buttonText.text, buttonIconCount.text) = (captionKey.Localize(), price.ToStringShortened());
    }
}
