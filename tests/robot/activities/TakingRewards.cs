namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Takes the rewards of finished quests, and tells the farm which goods the running ones ask for.</summary>
sealed class TakingRewards : Activity
{
    public override Turns Turn => Turns.Rewards;

    public override void Ask(Needs needs)
    {
        foreach (var (goal, missing) in Goals.Of<QuestLogicCollect>())
            needs.AddForQuest(goal.Item.Data, Owned(goal.Item.Data) + missing);
        foreach (var (goal, missing) in Goals.Of<QuestLogicUseRecipe>())
            needs.AddForQuest(goal.Item, Owned(goal.Item) + needs.Coming(goal.Item) + missing * (needs.RecipeOf(goal.Item)?.Item.Count ?? 1));
    }

    public override bool Act()
    {
        var waiting = QuestManager.Current.GetRewardsPending().Select(static run => run.OwnerQuest.ObjectName).ToList();
        return waiting.Count > 0 && Play.Shows("face/Take/Button") && Try($"takes the reward of {string.Join(" or ", waiting)}", () =>
        {
            Hands.Tap("face/Take/Button");
            return QuestManager.Current.GetRewardsPending().Count < waiting.Count;
        });
    }
}
