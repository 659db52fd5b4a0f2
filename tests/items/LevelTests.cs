using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class LevelTests
{
    const string Table = """
        !PlayerExperience
        maxLevel: 5
        levels:
          - { Level: 1, experienceExpression: L * 100, RewardDynamicList: [ coin L, wheat 15 ] }
          - { Level: 3, experienceExpression: 1000 + LL * 50, RewardDynamicList: [ gem 10 + LL, star 50 ] }
        """;

    [PlayTest]
    [InlineData(99, 1, "star 99")]
    [InlineData(250, 2, "coin 1, star 150, wheat 15")]
    [InlineData(1300, 4, "coin 3, gem 10, star 50, wheat 30")]
    [InlineData(2300, 5, "coin 3, gem 21, star 50, wheat 30")]
    [InlineData(9000, 5, "coin 3, gem 21, star 6750, wheat 30")]
    public void Each_level_of_a_gain_pays_its_own_rewards_once(int stars, int level, string owned)
    {
        Open("", "settings/PlayerExperience.yaml", Table);
        // The experience bar looks up other levels in the middle of a level-up.
        PlayerItems.OnGlobalItemsUpdate += (_, _, _) => PlayerExperience.ExpAtLevel(40);

        Give($"star {stars}");
        Reload();

        Assert.Equal((level, owned), (Player.Current.level, Owned()));
    }

    [PlayTest]
    public void A_level_that_requires_no_experience_is_logged_and_keeps_the_stars()
    {
        Open("", "settings/PlayerExperience.yaml", Table.Replace("L * 100", "200 - L * 100"));

        Give("star 130");

        Assert.Equal((2, 30), (Player.Current.level, Count("star")));
        Assert.Contains("level 2", Assert.Single(Logged));
    }

    [PlayTest]
    public void Rewards_are_shown_once_when_the_window_asks_with_the_latest_level_first()
    {
        Open("", "settings/PlayerExperience.yaml", Table);
        var (window, cell) = (new SceneObject("window"), new SceneObject("cell"));
        var shown = new List<string>();
        Inventory.ItemUpdatedEventEnd += (id, count, source, _, _) => shown.AddRange(id == Item.ExperienceID ? [] : [$"{count} from {source.ObjectName}"]);

        Give("star 300");
        Assert.Empty(shown);
        PlayerExperience.ApplyRewardEffects(window, item => item == Item.Coin ? cell : null);
        PlayerExperience.ApplyRewardEffects(window);

        Assert.Equal(["2 from cell", "15 from window", "1 from cell", "15 from window"], shown);
    }

    [PlayTest]
    public void A_level_condition_unlocks_once_at_its_level()
    {
        Open("", "settings/PlayerExperience.yaml", Table);
        var condition = new UnlockConditionLevel { RequiredLevel = 3 };
        var unlockedAt = new List<int>();
        condition.OnUnlocked += () => unlockedAt.Add(Player.Current.level);

        Assert.False(condition.Init(Player.Current));
        for (var i = 0; i < 3; i++)
            Player.Current.LevelUp();

        Assert.Equal([3], unlockedAt);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(0)]
    [InlineData(7)]
    public void The_star_bar_announces_each_level_and_the_counters_end_at_the_true_counts(int extraStars)
    {
        Valley.Open();
        var announced = 0;
        Player.OnLevelUpAnimation += (_, _) => announced++;

        Give($"star {Player.Current.ExpNeedToLevel(4) + extraStars}");
        Play.Wait(6);
        PlayerExperience.ApplyRewardEffects(null);
        Play.Wait(6);

        Assert.Equal((3, false), (announced, UIExpSlider.IsUpdating));
        Assert.Equal($"{extraStars}/{PlayerExperience.MaxExp}", UIExpSlider.instance.Count.text);
        foreach (var (counter, item) in new[] { ("Coins", "coin"), ("Gems", "gem") })
            Assert.Equal($"{Count(item)}", Play.Find($"money/{counter}/Counter/Count").Get<Text>().text);
    }

    [PlayTest(WithGameContent = true)]
    public void No_level_of_the_game_takes_fewer_stars_than_the_one_before()
    {
        Farm.Open();
        for (var level = 2; level < PlayerExperience.Maxlevel; level++)
            Assert.True(PlayerExperience.ExpAtLevel(level) >= PlayerExperience.ExpAtLevel(level - 1), $"Level {level} is cheaper than the one before.");
    }
}
