namespace Vantor.Game;

/// <summary>Waits until all stages of a room are finished.</summary>
public class TutorialConditionWaitFinishRoom : RoomPickCondition
{
    public const string Name = "Conditions/Interior/WaitFinishRoom";

    [Stored] RoomData room;

    public RoomData Room => room;

    protected override bool IsMetAtStart() => RoomOf(room).IsFinished();

    protected override bool IsMetBy(IRoom changed, string item, string variant) => changed.Data == room && changed.IsFinished();

    protected override string Autoname() => " " + (room == null ? "NULL" : room.ObjectName);
}
