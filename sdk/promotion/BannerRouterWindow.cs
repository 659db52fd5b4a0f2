namespace Vantor.SDK;

/// <summary>Base of the windows that hold a banner of a promoted game, with two buttons that show another one.</summary>
public class BannerRouterWindow : WindowBase
{
    public const string HasBannerMode = "Banner", NoBannerMode = "No banner";

    [Stored] BannerButton bannerButton;
    [Stored] Button prevButton, nextButton;
    [Stored, MayBeLeftOut, Description("its modes are Banner and No banner")] protected ModeSwitcher ViewModes;

    protected GamePromo CurrentGame;
    protected LoadedBase CurrentPromo;

    /// <summary>Picks a banner. A window that calls this before it opens shows that one.</summary>
    public void LoadBanner()
    {
        if (bannerButton != null)
            bannerButton.SceneObject.SetActive(false);
        if (BannerRouter.Initialized)
            BannerRouter.GetRandomBanner(out CurrentGame, out CurrentPromo);
    }

    public void Next(bool clear)
    {
        if (clear || CurrentPromo == null)
            LoadBanner();
        var hasBanner = CurrentPromo != null;
        ViewModes.SetMode(hasBanner ? HasBannerMode : NoBannerMode);
        if (bannerButton == null)
            return;
        bannerButton.SceneObject.SetActive(hasBanner);
        if (hasBanner)
            _ = bannerButton.Init(CurrentGame, CurrentPromo);
    }

    public override void OnOpen()
    {
        prevButton.Clicks.Add(ShowAnother);
        nextButton.Clicks.Add(ShowAnother);
        Next(false);
    }

    public override void OnClose()
    {
        prevButton.Clicks.Clear();
        nextButton.Clicks.Clear();
    }

    protected override void WhenDisabled() => (CurrentGame, CurrentPromo) = (null, null);

    void ShowAnother() => Next(true);
}
