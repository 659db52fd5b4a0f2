namespace Cloverfold.Tests;

/// <summary>Takes Pim his apples in Pretzel's Hollow, tidies up there, and comes home.</summary>
sealed class VisitingTheHollow : Activity
{
    const string Lunch = "secret-office", Tidying = "a-hundred-million-holes";

    static QuestLogicEvent LunchGoal => Goals.Of<QuestLogicEvent>().Find(static open => open.Goal.TargetScene == "hollow").Goal;

    static bool HasLunch => LunchGoal != null && CanPay(LunchGoal.Task.Request);

    public override void Ask(Needs needs)
    {
        if (LunchGoal != null)
            needs.AddForQuest(LunchGoal.ItemRequested.Data, LunchGoal.ItemRequested.Count);
    }

    public override bool Act() => PlayerSceneManager.Instance != null && (HasLunch || (Goals.IsDone(Lunch) && !Goals.IsDone(Tidying)))
        && Try("visits the Hollow", () =>
        {
            Hollow.Enter();
            Rest();
            if (HasLunch)
            {
                Hollow.Tap("pim");
                Hands.Tap(Hollow.ConfirmButton);
                TakeReward();
            }
            if (QuestManager.Current.QuestPending != null)
            {
                Hands.Tap("face/Giver");
                Hands.Tap("Foot/Accept");
                Rest();
            }
            foreach (var heap in PlayerEntities.Current.GetEntities<EntityMorphable>())
            {
                Hands.Tap(heap);
                ClearingLand.Rub(heap);
                Hands.WaitUntil(() => heap.IsDestroyed, 3);
                Rest();
            }
            TakeReward();
            Hollow.Leave();
            return Goals.IsDone(Tidying);
        });

    void TakeReward()
    {
        Rest();
        if (Hands.WaitUntil(static () => Play.Shows("face/Take/Button"), 3))
            Hands.Tap("face/Take/Button");
        Rest();
    }

    /// <summary>Pim needs a moment before he speaks.</summary>
    void Rest()
    {
        for (var turns = 0; turns < 2; turns++)
        {
            Play.Wait(1.5f);
            Robot.Settle();
        }
    }
}
