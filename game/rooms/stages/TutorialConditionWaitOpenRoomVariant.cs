namespace Vantor.Game;

/// <summary>Waits until an item of a room takes a look.</summary>
public class TutorialConditionWaitOpenRoomVariant : RoomPickCondition
{
    public const string Name = "Conditions/Interior/WaitOpenRoomVariant";

    [Stored] string _room = "";
    [Stored, Description("any when left out")] string _step = "", _variant = "";
    [Stored, Description("it completes at once when the item has the look already")] bool _needPreCheckStage = true;

    protected override bool IsMetAtStart()
    {
        if (!_needPreCheckStage || InteriorController.Current.GetRoomByName(_room) is not { } room)
            return false;
        var look = room.GetItemState(_step ?? "");
        return !string.IsNullOrWhiteSpace(look) && (string.IsNullOrWhiteSpace(_variant) ? IsStepComplete(room, _step) : look == _variant);
    }

    protected override bool IsMetBy(IRoom room, string item, string variant) =>
        room.Data.ObjectName == _room && Matches(_step, item) && Matches(_variant, variant);
}
