namespace Vantor.SDK;

/// <summary>True when the tag has views left. It is checked at the start, when the ad table arrives and at each level-up.</summary>
public class ConditionHaveAds : Condition
{
    public string adsTag = "main_menu_ruby";

    protected override void OnInit()
    {
        AdsVantor.OnInitialized += Refresh;
        Player.OnLevelUp += OnLevelUp;
        Refresh();
    }

    protected override void OnDeInit()
    {
        AdsVantor.OnInitialized -= Refresh;
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnLevelUp(Player player) => Refresh();

    void Refresh() => IsTrue = !string.IsNullOrWhiteSpace(adsTag) && AdsVantor.GetTag(adsTag) is { Left: > 0 };
}
