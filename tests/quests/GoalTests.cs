using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

/// <summary>The goals and stages about items and jobs, in the real valley.</summary>
public class GoalTests
{
    static QuestLogic GoalOf(Tutorial lesson) => lesson.SceneObject.Get<QuestLogic>();

    static string Progress(QuestLogic goal) => goal.GetFinalObjectivesInfo() is var line ? $"{line.Progress}/{line.MaxProgress}" : "";

    [PlayTest(WithGameContent = true)]
    [InlineData("get egg 10", "0 4 4 10")]
    [InlineData("hold egg 10", "3 7 5 10")]
    [InlineData("hold or get egg 10", "3 7 7 10")]
    [InlineData("spend egg 2", "0 0 2 2")]
    public void Each_kind_of_item_goal_counts_its_own_changes(string phrase, string expected)
    {
        Valley.Open();
        Give("egg 3");
        var lesson = Lessons.Begin(phrase);
        var seen = new List<double>();
        foreach (var change in (Action[])[() => Give("wheat 1"), () => Give("egg 4"), () => Take("egg 2"), () => Give("egg 6")])
        {
            change();
            seen.Add(GoalOf(lesson).GetFinalObjectivesInfo().Progress);
            Assert.Equal(GoalOf(lesson).GetFinalObjectivesInfo().IsComplete, !lesson.IsPlaying());
        }
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [PlayTest(WithGameContent = true)]
    public void Saved_amounts_are_rounded_and_may_be_larger_than_an_integer()
    {
        Valley.Open();
        var goal = GoalOf(Lessons.Make("get coin 9000000000"));
        foreach (var (saved, read) in ((double, double)[])[(2.5, 2), (3.5, 4), (5e9, 5e9)])
        {
            goal.Deserialize(new JsonObject { ["p"] = saved });
            Assert.Equal(read, goal.GetFinalObjectivesInfo().Progress);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Job_goals_count_the_jobs_of_their_recipe_or_category()
    {
        Farm.Open(level: 4);
        Give("flour 9, egg 9");
        var bakery = Farm.Build("bakery");
        var bread = Lessons.Begin("make bread 2", "Bread");
        var jobs = Lessons.Begin("start 4 jobs in category workshop", "Jobs");
        var harvest = Lessons.Begin("collect from field 2 times", "Harvest");
        Assert.True(GoalOf(bread).IsProgressReady);

        var field = Valley.Find<EntityProducer>("field");
        field.jobs.ClaimDropAll(false);
        field.StartJob(Kind("wheat"));
        bakery.StartJob(Kind("bun"));
        bakery.StartJob(Kind("bread"));
        Assert.Equal(("1/2", "2/4", "1/2"), (Progress(GoalOf(bread)), Progress(GoalOf(jobs)), Progress(GoalOf(harvest))));
        bakery.StartJob(Kind("bread"));
        Assert.Equal((false, true), (bread.IsPlaying(), jobs.IsPlaying()));

        // Nobody is asked to sow again what grows already, or is ripe.
        Valley.All("field").ForEach(static other => other.GetData<ComponentJobQueueData>().ClearDrop());
        Valley.All("field")[1].GetData<ComponentJobQueueData>().SetDrop(Farm.Products(("wheat", 1)));
        var sowing = Lessons.Begin("sow wheat 3", "Sowing");
        Assert.Equal("2/3", Progress(GoalOf(sowing)));
        Assert.False(Lessons.Begin("sow wheat 2", "Sown").IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void The_rent_to_earn_follows_from_the_cottages_and_spending_does_not_lower_it()
    {
        Valley.Open();
        Valley.Create("cottage");
        var lesson = Lessons.Begin("earn 6 rents: { RewardPerClick: [ gem 0.3 ] }");
        Give("coin 250");
        Take("coin 100");
        Assert.Equal(("250/300", 4), (Progress(GoalOf(lesson)), GoalOf(lesson).GetBonusReward()[0].Count));
        Give("coin 50");
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("give egg 500", 506)]
    [InlineData("set egg to 2", 2)]
    [InlineData("set egg to 10", 10)]
    [InlineData("top up egg to 2", 6)]
    [InlineData("top up egg to 10", 10)]
    [InlineData("take away egg 10", 0)]
    [InlineData("wait until the player has egg 6, take away egg 6, wait until the player has no egg, give egg 1", 1)]
    [InlineData("wait until the player has egg 7, give egg 1", 6)]
    public void Item_steps_leave_the_player_with_the_right_amount(string steps, double eggs)
    {
        Valley.Open();
        Give("egg 6");
        Lessons.Begin("select barn, " + steps);
        Assert.Equal(eggs, Count("egg"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("C * P", 14, "coin x6")]
    [InlineData("C * Q", 0, "wheat x3")]
    public void A_replacement_converts_stock_and_products_unless_its_formula_is_faulty(string formula, double coins, string product)
    {
        Valley.Open();
        Give("wheat 7");
        var before = Count("coin");
        new ItemReplacement { itemId = Kind("wheat"), replacementId = Item.Coin, conversionExpression = new(formula) }.Replace();
        Assert.Equal((coins, coins > 0 ? 0 : 7), (Count("coin") - before, Count("wheat")));
        Assert.Equal(product, Farm.Waiting(Valley.Find<EntityProducer>("field").jobs));
    }
}
