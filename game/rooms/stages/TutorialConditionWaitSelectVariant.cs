namespace Vantor.Game;

/// <summary>Waits until a look of a step is previewed, which also happens when its list of looks opens.</summary>
public class TutorialConditionWaitSelectVariant : TutorialCondition
{
    public const string Name = "Conditions/Interior/WaitSelectVariant";

    [Stored] RoomData _room;
    [Stored] string _step = "";

    IRoom room;

    protected override void Begin()
    {
        room = InteriorController.Current.GetRoomByRoomData(_room);
        if (room == null || string.IsNullOrWhiteSpace(_step))
            Complete();
        else
            room.OnSelectVariant += OnSelectVariant;
    }

    protected override void End()
    {
        if (room != null)
            room.OnSelectVariant -= OnSelectVariant;
    }

    protected override void WhenDestroyed() => End();

    void OnSelectVariant(RoomStage stage, string variant)
    {
        if (stage?.name == _step)
            Complete();
    }
}
