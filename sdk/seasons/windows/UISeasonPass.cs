namespace Vantor.SDK;

/// <summary>The track of a pass with its rewards, the points collected and the time left.</summary>
public class UISeasonPass : SeasonPassWindowBase
{
    public enum PurchaseType
    {
        NotPurchased = 0,
        Purchased = 1,
    }

    [Stored, Description("the points item with the points collected")] IconPrefab itemIcon;
    [Stored] UISeasonPassSlider progressSlider;
    [Stored, Description("the seconds until the season closes")] UIValueSlider timeSlider;
    [Stored] ScrollView progressScroller;
    [Stored, MayBeLeftOut, Description("its modes are NotPurchased and Purchased, in this order")] ModeSwitcher purchaseSwitcher;

    PurchaseType mode;

    public PurchaseType Mode
    {
        get => mode;
        set
        {
            mode = value;
            purchaseSwitcher.ResetMode();
            purchaseSwitcher.Mode = (int)value;
        }
    }

    public override void OnOpen()
    {
        base.OnOpen();
        progressSlider.SetSeasonPass(seasonPass);
        timeSlider.SetMax(seasonPass.Season.ClosingTime - seasonPass.Season.OpeningTime);
        UpdateIcon(seasonPass.CurrentCount);
        UpdateMode();
        OnClocksTick();
        AutoScroll();
        seasonPass.OnChanged += UpdateIcon;
        seasonPass.OnPurchased += UpdateMode;
        Clocks.OnTick += OnClocksTick;
    }

    public override void OnClose()
    {
        seasonPass.OnChanged -= UpdateIcon;
        seasonPass.OnPurchased -= UpdateMode;
        Clocks.OnTick -= OnClocksTick;
        base.OnClose();
    }

    /// <summary>Shows the first level that has not been reached, or the last one.</summary>
    public void AutoScroll() => ScrollTo(Math.Min(seasonPass.CurrentLevel + 1, seasonPass.MaxLevel));

    /// <summary>Centres a level, as far as the ends of the track allow.</summary>
    public void ScrollTo(int levelNumber)
    {
        Layout.RebuildNow();
        var content = progressScroller.Content;
        var viewWidth = ((RectTransform)progressScroller.Transform).Rect.Width;
        var x = viewWidth / 2 - GetLevelOffset(levelNumber);
        content.AnchoredPosition = new Vector2(Math.Clamp(x, Math.Min(0, viewWidth - content.Rect.Width), 0), 0);
    }

    public float GetLevelOffset(int levelNumber)
    {
        var view = progressSlider.GUIList[Math.Max(levelNumber - 1, 0)];
        var offset = 0f;
        for (var part = view == null ? null : view.Transform; part != null && part != progressScroller.Content; part = part.Parent)
            offset += part.LocalPosition.X;
        return offset;
    }

    void UpdateIcon(double count)
    {
        if (itemIcon != null)
            itemIcon.Init(seasonPass.ItemData.Icon, count.ToString(CultureInfo.InvariantCulture));
    }

    void UpdateMode() => Mode = seasonPass.IsPurchased ? PurchaseType.Purchased : PurchaseType.NotPurchased;

    void OnClocksTick() => timeSlider.Set(Clocks.SecondsTill(seasonPass.Season.ClosingTime), true);
}
