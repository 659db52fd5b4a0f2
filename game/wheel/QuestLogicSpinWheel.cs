/*
 * Counts the prizes taken at any casino through its static event, which is heard only between
 * Listen and StopListening.
 */
namespace Vantor.Game;

/// <summary>The objective to take some prizes of the wheel.</summary>
public class QuestLogicSpinWheel : QuestLogicCounted
{
    public int Count = 1;

    protected override int Goal => Count;

    public override void Show()
    {
        if (EntityCasino.First is { } casino)
            GameCamera.Instance.ShowObject(OwnerActions, casino);
    }

    protected override void Listen() => EntityCasino.OnTakeReward += OnTaken;

    protected override void StopListening() => EntityCasino.OnTakeReward -= OnTaken;

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, customDescription.Localize(), customIcon, Progress, Count);

    /// <summary>
    /// A taking counts once whatever kBonus is, so a doubled prize still calls Advance a single
    /// time.
    /// </summary>
    void OnTaken(EntityCasino casino, int kBonus) => Advance();
}
