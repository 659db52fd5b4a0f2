namespace Vantor.Game;

/// <summary>Waits until a step of a room is done.</summary>
public class TutorialConditionWaitOpenRoomStage : RoomPickCondition
{
    public const string Name = "Conditions/Interior/WaitOpenRoomStage";

    [Stored] RoomData _room;
    [Stored, Description("any when left out")] string _step = "";

    protected override bool IsMetAtStart() => IsStepComplete(RoomOf(_room), _step);

    protected override bool IsMetBy(IRoom room, string item, string variant) => room.Data == _room && Matches(_step, item);
}
