namespace Vantor.Game;

/// <summary>
/// Closes a window that has no background when the player taps or scrolls the map, or takes the reward of a quest, whose giver then wants to speak. The
/// tap still reaches what was tapped.
/// </summary>
public class ClosesOnMapTap : SceneComponent
{
    [Stored, Description("the tap does no more; for a close-up, in which something stands wherever the player taps")]
    bool endsCloseUp;

    int closedInFrame;

    protected override void WhenCreated() => GameCamera.ClickTransfer += KeepFromOthers;

    protected override void WhenDestroyed() => GameCamera.ClickTransfer -= KeepFromOthers;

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
        if (!clicksAllowed)
            return;
        closedInFrame = FrameTime.Count;
        CloseWindow();
    }

    void KeepFromOthers(ref Transform target, bool isLongPress)
    {
        // The map passes the tap on after the window has closed.
        if (endsCloseUp && closedInFrame == FrameTime.Count && target.SceneObject.GetAbove<IMapObject>() is MapObject { data.Entity: not EntityPet })
            target = null;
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
