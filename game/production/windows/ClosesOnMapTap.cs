namespace Vantor.Game;

/// <summary>
/// Closes a window that has no background when the player taps or scrolls the map, or takes the reward of a quest, whose giver then wants to speak. The
/// tap still reaches what was tapped.
/// </summary>
public class ClosesOnMapTap : SceneComponent
{
    protected override void WhenEnabled()
    {
        Map.OnClick += OnMapClick;
        Map.OnDragStart += OnObjectLifted;
        GameCamera.OnScrollBegin += CloseWindow;
        QuestManager.OnQuestClaimed += OnRewardTaken;
    }

    protected override void WhenDisabled()
    {
        Map.OnClick -= OnMapClick;
        Map.OnDragStart -= OnObjectLifted;
        GameCamera.OnScrollBegin -= CloseWindow;
        QuestManager.OnQuestClaimed -= OnRewardTaken;
    }

    void OnMapClick(Transform target, bool clicksAllowed)
    {
        if (clicksAllowed)
            CloseWindow();
    }

    void OnObjectLifted(IMapObject lifted) => CloseWindow();

    void OnRewardTaken(QuestData quest, List<Item> rewards)
    {
        // Some rewards come by themselves while the player is at work in the window.
        if (PointerHub.Clicked != null)
            CloseWindow();
    }

    void CloseWindow()
    {
        var window = SceneObject.Get<WindowBase>();
        if (!window.Settings.HasFlag(WindowSettings.ManualCloseOnly))
            window.Close();
    }
}
