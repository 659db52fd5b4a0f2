namespace Vantor.Engine;

/// <summary>Loads and shows advertisements. Each <see cref="Show"/> ends with exactly one <see cref="Hidden"/> or <see cref="DisplayFailed"/>.</summary>
public interface IAdNetwork
{
    string Version { get; }
    bool IsInitialised { get; }
    bool IsTablet { get; }

    event Action? Initialised;
    event Action<AdReport>? Loaded;
    event Action<AdFailure>? LoadFailed;
    event Action<AdReport>? Displayed;
    event Action<AdReport>? Clicked;
    event Action<AdReport>? RevenuePaid;

    /// <summary>The player has earned the reward; comes before <see cref="Hidden"/>.</summary>
    event Action<AdReport>? Rewarded;

    event Action<AdReport>? Hidden;
    event Action<AdFailure>? DisplayFailed;

    void Initialise();
    void Load(AdFormat format, string unit);
    bool IsReady(AdFormat format, string unit);
    void Show(AdFormat format, string unit, string placement);

    /// <summary>Makes the strip at the bottom centre, hidden at first.</summary>
    void CreateBanner(string unit, Color background);

    void ShowBanner(string unit);
    void HideBanner(string unit);
}
