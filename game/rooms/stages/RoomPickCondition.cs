namespace Vantor.Game;

/// <summary>The base of stages that wait for an item of a room to take a new look.</summary>
public abstract class RoomPickCondition : TutorialCondition
{
    /// <summary>Returns whether there is nothing to wait for.</summary>
    protected virtual bool IsMetAtStart() => false;

    protected abstract bool IsMetBy(IRoom room, string item, string variant);

    protected static IRoom RoomOf(RoomData data) => InteriorController.Current.GetRoomByRoomData(data);

    /// <summary>A blank name matches any.</summary>
    protected static bool Matches(string wanted, string actual) => string.IsNullOrWhiteSpace(wanted) || wanted == actual;

    protected static bool IsStepComplete(IRoom room, string step) => room?.Data.FindStage(step) is { } stage && room.StepComplete(stage);

    protected override void Begin()
    {
        if (IsMetAtStart())
            Complete();
        else
            InteriorController.OnVariantPicked += OnVariantPicked;
    }

    protected override void End() => InteriorController.OnVariantPicked -= OnVariantPicked;

    protected override void WhenDestroyed() => End();

    void OnVariantPicked(IRoom room, string item, string variant)
    {
        if (IsMetBy(room, item, variant))
            Complete();
    }
}
