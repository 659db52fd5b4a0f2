namespace Vantor.Game;

/// <summary>Waits until a room has a number of finished stages, or until certain stages are finished.</summary>
public class TutorialConditionWaitRoomProgress : RoomPickCondition
{
    public const string Name = "Conditions/Interior/WaitRoomProgress";

    [Stored] RoomData roomData;
    [Stored, Description("the number of finished stages; it counts only without groups")] int stepCompleted;
    [Stored, Description("the names of the stages to wait for")] string[] groups = [];
    [Stored, Description("the level of each of the groups; 1 where it is left out")] int[] levels = [];

    List<RoomStage> stages;

    public RoomData RoomData => roomData;
    public int StepCompleted => stepCompleted;

    protected override void Begin()
    {
        stages = groups.Length == 0 ? null : [];
        for (var i = 0; i < groups.Length; i++)
            if (roomData.stages.Find(stage => stage.name == groups[i] && stage.level == (i < levels.Length ? levels[i] : 1)) is { } found)
                stages.Add(found);
        base.Begin();
    }

    protected override bool IsMetAtStart() => HasProgress(RoomOf(roomData));

    protected override bool IsMetBy(IRoom room, string item, string variant) => room.Data == roomData && HasProgress(room);

    bool HasProgress(IRoom room)
    {
        if (stages == null)
            return room.GetFinishedCount() >= stepCompleted;
        stages.RemoveAll(room.StepComplete);
        return stages.Count == 0;
    }
}
