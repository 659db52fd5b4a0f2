namespace Vantor.SDK;

/// <summary>Counts the achievements whose reward waits.</summary>
public class UIAchievementNotificationMarker : SceneComponent
{
    public enum MarkerViewMode
    {
        Show = 0,
        Hide = 1,
    }

    [Stored] Text markerText;
    [Stored, Description("left out, the one on this object")] ModeSwitcher modeSwitcher;

    public MarkerViewMode Mode
    {
        get => (MarkerViewMode)modeSwitcher.Mode;
        set => modeSwitcher.Mode = (int)value;
    }

    public void Refresh()
    {
        if (this == null || AchievementManager.Current == null)
            return;
        var count = 0;
        foreach (var achievement in AchievementManager.Current.Achievements.Values)
            count += achievement.IsRewardReady ? 1 : 0;
        Mode = count == 0 ? MarkerViewMode.Hide : MarkerViewMode.Show;
        markerText.text = count.ToString(CultureInfo.InvariantCulture);
    }

    protected override void WhenEnabled()
    {
        if (modeSwitcher == null)
            modeSwitcher = SceneObject.Get<ModeSwitcher>();
        Refresh();
        AchievementManager.OnUnlocked += OnChanged;
        AchievementManager.OnRewardReady += OnChanged;
        Player.OnLoadFinished += OnLoadFinished;
    }

    protected override void WhenDisabled()
    {
        AchievementManager.OnUnlocked -= OnChanged;
        AchievementManager.OnRewardReady -= OnChanged;
        Player.OnLoadFinished -= OnLoadFinished;
    }

    // The steps may meet the next goal too, which shows only after the level has been passed.
    void OnChanged(Achievement achievement) => Delay.Call(Refresh);

    void OnLoadFinished(Player player, bool isFirstLoad) => Refresh();
}
