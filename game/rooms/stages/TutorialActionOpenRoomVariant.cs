namespace Vantor.Game;

/// <summary>Finishes a step of a room with a look, for free.</summary>
public class TutorialActionOpenRoomVariant : TutorialAction
{
    public const string Name = "Interior/PickVariantInStage";

    [Stored] string _room = "", _step = "", _variant = "";

    protected override void Begin()
    {
        if (InteriorController.Current.GetRoomByName(_room) is { } room && room.Data.FindStage(_step) is { } stage)
            room.PickVariantInStage(stage, _variant);
        Complete();
    }
}
