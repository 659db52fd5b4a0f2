namespace Vantor.Game;

/// <summary>Waits until any item of any room takes a look.</summary>
public class TutorialConditionWaitPickRoomVariant : RoomPickCondition
{
    public const string Name = "Targets/Interior/RoomVariants Select";

    protected override bool IsMetBy(IRoom room, string item, string variant) => true;
}
