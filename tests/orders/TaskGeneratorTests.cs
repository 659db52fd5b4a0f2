using System.Linq;
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class TaskGeneratorTests
{
    static string Text(IEnumerable<Item> items) => string.Join(", ", items.SelectLinq(item => $"{item.Name} {item.Count}").Order());

    static TaskData.WeightedItems Group(string item, short maxCount = 1, bool duplicates = false) =>
        new() { Items = [new() { Item = Kind(item) }], MaxCount = maxCount, AllowDuplicates = duplicates };

    [PlayTest(WithGameContent = true)]
    public void Orders_ask_only_for_what_the_player_has_the_level_and_a_working_building_for()
    {
        Farm.Open(2);
        var post = TaskDatabase.Get("post");
        HashSet<string> Asked() => [.. Enumerable.Range(0, 200).SelectMany(_ => post.Generate().Tasks).SelectLinq(task => task.Name)];

        Assert.Equal(["wheat"], Asked());
        Valley.Create("bakery");
        Farm.Skip(4);
        Assert.Equal(["wheat"], Asked());
        Ruins.Mend("windmill");
        Farm.Skip(4);
        Assert.Equal(["bread", "flour", "wheat"], Asked().Order());

        // Every ingredient needs a working building too, down to the crops and the quarry.
        Player.Current.level = 17;
        Valley.OpenAllLand();
        bool CanAsk(string good) => Kind(good).CanBeProduced(Player.Current);
        foreach (var (good, types) in new[] { ("apple-pie", "apple-tree dairy cow"), ("horseshoe", "smithy quarry") })
        {
            foreach (var type in types.Split())
            {
                Assert.False(CanAsk(good), $"{good} without {type}");
                _ = type == "quarry" ? Ruins.Mend(type) : Valley.Create(type == "cow" ? "pasture" : type);
                Play.Frames(2);
            }
            Assert.True(CanAsk(good), good);
        }
        Valley.All("apple-tree").ForEach(static tree => ((EntityPlant)tree).SetLives(0));
        Assert.False(CanAsk("apple-pie"));
    }

    [PlayTest(WithGameContent = true)]
    public void Every_generator_gives_whole_counts_at_every_level()
    {
        Farm.Open(1);
        // Guests and the picnic ask for no crops, so the player needs something else to offer.
        Valley.Create("coop");
        Ruins.Mend("windmill");
        Valley.Create("bakery");
        foreach (var level in new[] { 14, 16, 30 })
        {
            Player.Current.level = level;
            Farm.Skip(4);
            foreach (var generator in TaskDatabase.EnumerateEntries())
                for (var i = 0; i < 30; i++)
                {
                    var order = generator.Generate();
                    Assert.True(order.IsValid && order.Tasks.Count > 0 == generator.RequestList.SourceList.Count > 0, $"{generator}: {order}");
                    Assert.All(order.Tasks.Concat<Item>(order.Rewards), item => Assert.True(item.Count >= 1 && double.IsInteger(item.Count)));
                    Assert.All(order.Tasks, task => Assert.True(task.Data.Level <= level));
                    Assert.True(level >= 15 || !order.Rewards.Exists(static reward => reward.Name == "ribbon"), $"{generator} pays a ribbon before the first season.");
                }
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Counts_and_rewards_follow_the_formulas()
    {
        Farm.Open(1);
        var bundle = TaskDatabase.Get("third-dish");
        bundle.RewardList.SourceList.Add(Group("coin"));
        bundle.RewardList.SourceList[1].Arguments = [new("N", 40), new("NL", 16)];
        Assert.Equal("coin 56, plank 2", Text(bundle.Generate().Rewards));
        Assert.Equal(2, TaskDatabase.Get("parcel").Generate().Rewards.DistinctBy(reward => reward.id).Count());

        // The value would buy 8 to 12 wheat, but the count is held to 5.3. Ribbons round to nothing at this level.
        var post = TaskDatabase.Get("post");
        (post.Settings.ItemDropProbability, post.Settings.TaskItemCount) = (new("-1"), new("min(PF * S / (SF * P), 5 + L * 0.3)"));
        var order = post.Generate();
        Assert.Equal(("wheat 5", "coin 13, star 2"), (Text(order.Tasks), Text(order.Rewards)));
        Assert.Null(post.Generate(Kind("bread")));

        // What the limit withholds from the wheat goes to the corn, which is drawn first or second by chance.
        post.RequestList = new() { CheckItemLevels = false, SourceList = [Group("wheat"), Group("corn")] };
        post.RequestList.SourceList[0].Arguments = [new("Cap", 5)];
        post.RequestList.SourceList[1].Arguments = [new("Cap", 99)];
        (post.Settings.TaskPrice, post.Settings.TaskPositionsMax) = (new("40"), new("2"));
        post.Settings.TaskItemCount = new("min(PF * S / (SF * P), Cap)");
        for (var i = 0; i < 20; i++)
        {
            var parts = post.GenerateMulti().OrderBy(part => part.Tasks[0].Name).SelectLinq(part => $"{Text(part.Tasks)}: {Text(part.Rewards)}");
            Assert.Equal(["corn 13: coin 34, star 6", "wheat 5: coin 13, star 2"], parts);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Draws_respect_the_limits_of_groups_and_tags_and_leave_the_list_whole()
    {
        Farm.Open(1);
        var list = new TaskData.WeightedList
        {
            CheckItemLevels = false,
            SourceList = [Group("bread", 3, duplicates: true), Group("wheat", 9, duplicates: true), Group("corn", 9, duplicates: true), Group("egg", 9)],
            Limitations = [new() { MaxCount = new("2"), TagMask = Kind("wheat").TagMask }],
        };
        for (var round = 0; round < 20; round++)
        {
            var (parsed, drawn) = (list.ParseList(null), new List<string>());
            while (TaskData.WeightedList.FindRandom(parsed) is { } entry)
            {
                parsed.Use(entry);
                drawn.Add(entry.Item.GotTag("crop") ? "crop" : entry.Item.ObjectName);
            }
            Assert.Equal(["bread", "bread", "bread", "crop", "crop", "egg"], drawn.Order());
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_generator_without_goods_or_prices_neither_hangs_nor_asks_for_infinity()
    {
        Farm.Open(1);
        var attic = TaskDatabase.Get("attic");
        Assert.Empty(Tasks.Current.AddQuests(attic, 3));

        Kind("wheat").BasicPrice = 0;
        attic.RequestList = new() { SourceList = [Group("wheat")] };
        attic.Settings.TaskWeightFormula = new("");
        Assert.Equal("wheat 1", Text(attic.Generate().Tasks));
    }

    [PlayTest(WithGameContent = true)]
    public void Premade_orders_come_in_turn_and_playing_never_changes_the_designers_copy()
    {
        Farm.Open(2);
        var guests = TaskDatabase.Get("guests");
        guests.PremadeQuests = [new() { ID = 1, Rewards = [new(Kind("coin"), 40)] }, new() { ID = 2, PreviousQuests = [1] }, new() { ID = 3, Level = 3 }];
        guests.Init();

        var first = Tasks.Current.AddQuest(guests);
        Assert.Equal(1, first.ID);
        Assert.False(Tasks.Current.GotPremade(guests));
        Assert.False(first.Serialize().ContainsKey("rew"));

        first.Rewards[0].Count *= 2;
        Assert.Equal("coin 40", Text(guests.PremadeQuests[0].Rewards));
        Assert.Equal("coin 80", Text(Tasks.Current.AddQuest(JsonObject.FromJson(first.Serialize().ToJson())).Rewards));

        Tasks.Current.QuestReject(first);
        Valley.Reopen();
        Assert.Equal(2, Tasks.Current.AddQuest(guests).ID);
        Assert.IsNotType<PremadeQuest>(Tasks.Current.AddQuest(guests));
    }

    [PlayTest(WithGameContent = true)]
    public void A_saved_order_for_unknown_or_locked_goods_asks_for_something_else()
    {
        Farm.Open(1);
        var wanted = PlayerItems.Current.GetItemRequested(Kind("wheat").ID);
        var saved = $$"""{"ow":1,"task":[{"n":4000,"c":"3"},{"n":{{Kind("cheese").ID}},"c":"2"}],"rew":[{"n":1,"c":"7","v":"Hidden"}]}""";

        var order = Tasks.Current.AddQuest(JsonObject.FromJson(saved));

        Assert.Equal("""{"ow":1,"st":"Active","task":[{"n":15,"c":"1"},{"n":15,"c":"1"}],"rew":[{"n":1,"c":"7","v":"Hidden"}]}""",
            order.Serialize().ToJson());
        Assert.Equal(wanted + 2, PlayerItems.Current.GetItemRequested(Kind("wheat").ID));
    }
}
