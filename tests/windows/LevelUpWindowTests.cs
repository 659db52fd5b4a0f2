using static Cloverfold.Tests.Hud;

namespace Cloverfold.Tests;

public class LevelUpWindowTests
{
    static UILevelUpInterface Window => WindowBase.GetElement<UILevelUpInterface>();

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void Two_levels_at_once_are_announced_in_one_window_and_the_rewards_fly_when_it_closes(LanguageCode language)
    {
        Farm.Open();
        Language.SwitchLanguage(language);
        var openings = 0;
        Window.OnThisOpened += () => openings++;

        Gain("star", Player.Current.ExpNeedToLevel(3));
        Gain("coin", 5);
        Play.WaitFor("level-up");
        Play.Wait(1.2f);
        Play.Look($"level-up-{language}");

        Assert.Equal("3", Play.Find("Star/Number").Get<Text>().text);
        Assert.Equal(["coin 70", "wheat 6", "gem 2"], Cells("Body/Rewards"));
        Assert.Contains($"flour {"new".Localize()}", Cells("News/List/Content"));
        Assert.Contains($"corn {"new".Localize()}", Cells("News/List/Content"));
        Assert.Equal("5", Shown("Coins"));

        Play.Tap("Buttons/Take");
        Play.Wait(0.8f);
        Play.Look("level-up-rewards");
        Play.Wait(5);
        Assert.Equal((1, "75", "12"), (openings, Shown("Coins"), Shown("Gems")));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("window")]
    [InlineData("stroke")]
    [InlineData("lesson")]
    public void A_level_up_waits_for_a_free_moment(string obstacle)
    {
        Farm.Open();
        if (obstacle == "window")
            WindowBase.Open<UISettingsInterface>();
        else if (obstacle == "lesson")
            Lessons.Begin("hold controls, wait 4.5 s");
        else
            Play.Press(new Vector2(640, 20));

        Gain("star", Player.Current.ExpNeedToLevel(2));
        Play.Wait(4);
        Assert.False(Window.IsOpened);

        if (obstacle == "window")
            Play.Press(Key.Escape);
        else if (obstacle == "stroke")
            Play.Release();
        Play.Wait(1.3f);
        Assert.True(Window.IsOpened);

        WindowBase.GetElement<UIItemHint>().Init(Farm.Good("egg"));
        Play.Press(Key.Escape);
        Assert.Equal([Window], WindowBase.Opened);
        Play.Press(Key.Escape);
        Assert.Empty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_video_grants_the_rewards_again_even_when_the_storages_are_full()
    {
        Farm.Open(level: 4);
        Farm.Give("log", 40);
        Gain("star", Player.Current.ExpNeedToLevel(5));
        Play.WaitFor("Twice/Face");
        Play.Wait(1.2f);
        Play.Look("level-up-video");

        Play.Tap("Twice/Face");
        Play.WaitFor("Finish");
        Play.Tap("Finish");
        Play.Wait(6);

        Assert.Equal((4, "160", false), (Farm.Owned("plank"), Shown("Coins"), Window.IsOpened));
    }

    [PlayTest(WithGameContent = true)]
    public void The_news_of_every_level_have_a_picture_and_a_name()
    {
        Farm.Open();
        for (var level = 2; level <= 31; level++)
        {
            UILevelUpInterface.Show(level);
            var names = Window.SceneObject.GetAllBelow<LevelNewsCell>().ConvertAll(static cell => cell.Transform.Find("Name").SceneObject.Get<Text>().text);
            Assert.All(Window.SceneObject.GetAllBelow<ItemPrefab>(), static cell => Assert.NotNull(cell.Image.Sprite));
            Assert.All(names, static name => Assert.True(char.IsUpper(name[0]), name));
            Assert.Distinct(Window.SceneObject.GetAllBelow<LevelNewsCell>().ConvertAll(static cell =>
                string.Join(' ', cell.SceneObject.GetAllBelow<Text>().ConvertAll(static label => label.text))));
            Window.CloseNow();
        }
    }

    static List<string> Cells(string list) =>
        Play.Find(list).GetAllBelow<ItemPrefab>().FindAll(static cell => cell.Entry != null).ConvertAll(static cell => $"{cell.Entry.ObjectName} {cell.Text.text}");
}
