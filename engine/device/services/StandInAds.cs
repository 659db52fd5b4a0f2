namespace Vantor.Engine;

/// <summary>
/// Stands in for an ad network: every unit loads, and showing one opens <see cref="Panel"/>, where the player watches to the end or
/// skips.
/// </summary>
public sealed class StandInAds : IAdNetwork
{
    const string network = "stand-in", bannerTemplate = "interface/advertisement-banner";
    readonly HashSet<(AdFormat, string)> ready = [];
    bool showing;
    SceneObject? banner;

    /// <summary>Shows a full-window advertisement and returns whether it was watched to the end.</summary>
    public Func<AdFormat, string, Task<bool>> Panel { get; set; } = AdPanel.Show;

    public string Version => "1";
    public bool IsInitialised { get; private set; }
    public bool IsTablet => false;

    public event Action? Initialised;
    public event Action<AdReport>? Loaded;
    public event Action<AdFailure>? LoadFailed;
    public event Action<AdReport>? Displayed;

    // The stand-in never reports clicks or revenue.
    public event Action<AdReport>? Clicked { add { } remove { } }
    public event Action<AdReport>? RevenuePaid { add { } remove { } }

    public event Action<AdReport>? Rewarded;
    public event Action<AdReport>? Hidden;
    public event Action<AdFailure>? DisplayFailed;

    // Like a real network, it answers in a later frame and never inside the call.

    public async void Initialise()
    {
        await Task.Yield();
        IsInitialised = true;
        Initialised?.Invoke();
    }

    public async void Load(AdFormat format, string unit)
    {
        await Task.Yield();
        if (string.IsNullOrWhiteSpace(unit))
        {
            LoadFailed?.Invoke(new AdFailure(format, unit, "The unit has no name", -1));
            return;
        }
        ready.Add((format, unit));
        Loaded?.Invoke(Report(format, unit, ""));
    }

    public bool IsReady(AdFormat format, string unit) => ready.Contains((format, unit));

    public async void Show(AdFormat format, string unit, string placement)
    {
        var possible = !showing && ready.Remove((format, unit));
        showing |= possible;
        await Task.Yield();
        if (!possible)
        {
            DisplayFailed?.Invoke(new AdFailure(format, unit, "Nothing is loaded, or another one is on the screen", -1));
            return;
        }
        var report = Report(format, unit, placement);
        var watched = false;
        try
        {
            Displayed?.Invoke(report);
            watched = await Panel(format, placement);
            if (watched && format == AdFormat.Rewarded)
                Rewarded?.Invoke(report);
        }
        finally
        {
            // The end is reported even after an error, because the game waits for it.
            showing = false;
            Hidden?.Invoke(report);
        }
    }

    public void CreateBanner(string unit, Color background)
    {
        var template = AssetStore.Load<SceneObject>(bannerTemplate);
        if (banner != null || template == null)
            return;
        banner = template.Clone(null, active: false);
        banner.KeepAcrossScenes();
        banner.GetBelow<Image>(hidden: true)!.Color = background;
    }

    public async void ShowBanner(string unit)
    {
        SetBanner(unit, isShown: true);
        await Task.Yield();
        Loaded?.Invoke(Report(AdFormat.Banner, unit, ""));
    }

    public void HideBanner(string unit) => SetBanner(unit, isShown: false);

    void SetBanner(string unit, bool isShown)
    {
        ServiceLog.Write("advertisement", $"banner {unit} {(isShown ? "shown" : "hidden")}");
        if (banner != null)
            banner.SetActive(isShown);
    }

    static AdReport Report(AdFormat format, string unit, string placement) => new(format, unit, placement, network, -1);
}
