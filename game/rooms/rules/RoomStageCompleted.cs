/*
 * Checks its room once when the player's data loads and again after each picked look, until it is
 * unloaded. Both paths go through CheckVariant, which ignores other rooms.
 */
namespace Vantor.Game;

/// <summary>Becomes true when a room is finished, has enough finished stages, or gets a new look for a named item.</summary>
public class RoomStageCompleted : ConditionPlayer
{
    public enum RoomStageCompletedMode
    {
        All = 0,
        ByNumber = 1,
        ByName = 2,
    }

    [Stored] RoomData.Reference _room;
    [Stored] RoomStageCompletedMode _mode;
    [Stored, Description("the item that ByName waits for")] string _stepName = "";
    [Stored, Description("the number of finished stages that ByNumber waits for")] int _stageIndex;

    protected override void OnLoaded(Player player)
    {
        InteriorController.OnVariantPicked -= CheckVariant;
        // The removal just before keeps a repeated load from subscribing twice.
        InteriorController.OnVariantPicked += CheckVariant;
        if (InteriorController.Current.GetRoomByRoomData(_room) is { } room)
            CheckVariant(room, "", "");
    }

    protected override void OnUnloaded(Player player) => InteriorController.OnVariantPicked -= CheckVariant;

    void CheckVariant(IRoom room, string step, string variant)
    {
        if (room.Data.ID != _room.ID)
            return;
        // The |= keeps a condition that was once true from turning false again.
        IsTrue |= _mode switch
        {
            RoomStageCompletedMode.ByNumber => room.GetFinishedCount() >= _stageIndex,
            RoomStageCompletedMode.ByName => step == _stepName,
            _ => room.IsFinished(),
        };
    }
}
