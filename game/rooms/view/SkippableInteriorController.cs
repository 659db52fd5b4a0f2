namespace Vantor.Game;

/// <summary>Finishes a skippable stage when the player leaves the step that it follows.</summary>
public class SkippableInteriorController : SceneComponent
{
    public InteriorView View;

    IRoom _room;
    RoomStage completeStageOnPick;

    protected override void WhenEnabled()
    {
        View.OnRoomLoad += OnRoomLoaded;
        UIInteriorControlPanel.OnNeedCloseGlobal += OnCompleteOurStage;
    }

    protected override void WhenDisabled()
    {
        View.OnRoomLoad -= OnRoomLoaded;
        UIInteriorControlPanel.OnNeedCloseGlobal -= OnCompleteOurStage;
        Watch(null);
    }

    void OnRoomLoaded() => Watch(View.CurrentLoadRoom);

    void Watch(IRoom room)
    {
        if (_room != null)
            _room.OnSelectVariant -= OnStageComplete;
        // A remembered stage belongs to the room before.
        if (room != _room)
            completeStageOnPick = null;
        _room = room;
        if (room != null)
            room.OnSelectVariant += OnStageComplete;
    }

    void OnStageComplete(RoomStage stage, string name)
    {
        if (stage != null && _room.Data.stages.FindLast(other => other.skippableStage && other.completedStagePrerequisite == stage.name) is { } next)
            completeStageOnPick = next;
    }

    void OnCompleteOurStage()
    {
        if (completeStageOnPick is not { } stage)
            return;
        completeStageOnPick = null;
        _room.PickVariantInStage(stage, "");
    }
}
