using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class EntityBuilderTests
{
    [PlayTest(WithGameContent = true)]
    public void A_packed_cottage_keeps_its_state_over_a_restart_and_counts_once_it_is_unpacked()
    {
        Open();
        Skip(3600);
        var place = Valley.Find("cottage").Position;
        EntityBuilder.CreatePacked(Valley.Find("cottage"));
        Valley.Reopen();
        var quest = Lessons.Begin("unpack cottage 1");
        var neighbours = Lessons.Begin("build cottage 2", "Neighbours");
        Assert.Equal(["dust-sheets"], Ruins.Pictures(Valley.Find("cottage")));
        Assert.True(quest.IsPlaying());
        Valley.Show(Valley.Find("cottage"));
        Play.Look("dust sheets");

        Valley.Tap("cottage");
        Play.Wait(4.5f);

        var cottage = Assert.IsType<EntityHouse>(Assert.Single(Valley.All("cottage")));
        Assert.Equal((place, "coin x20"), (cottage.Position, Waiting(cottage.jobs)));
        Assert.Equal((false, true), (quest.IsPlaying(), neighbours.IsPlaying()));
        Assert.Empty(SceneObject.All<TentViewController>());
    }

    [PlayTest(WithGameContent = true)]
    public void A_goal_shows_the_time_of_the_second_cottage_while_the_first_is_packed()
    {
        Open(6);
        EntityBuilder.CreatePacked(Valley.Find("cottage"));
        Valley.Create("cottage").BuildStart(600, null, false, true, null, "");
        var goal = Assert.IsType<QuestLogicConstruct>(Lessons.Begin("build cottage 2").Stage);
        Assert.Equal(600, goal.Work?.Duration);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tent_stays_when_its_building_cannot_be_created()
    {
        Open();
        var tent = EntityBuilder.CreatePacked(Valley.Find("cottage"));
        EntityBase.OnInit += static _ => throw new InvalidOperationException();
        Assert.Throws<InvalidOperationException>(tent.Build);
        Assert.False(tent.IsDestroyed);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("bakery", "placed, confirm True, unpack, built True")]
    [InlineData("flower-bed", "placed, built True, confirm True")]
    public void A_dragged_builder_is_paid_and_raises_its_events_in_order(string type, string expected)
    {
        Open(2);
        Valley.OpenAllLand();
        Give("coin", 30);
        var coins = Owned("coin");
        var events = new List<string>();
        EntityBuilder.OnGlobalPlaced += _ => events.Add("placed");
        EntityBuilder.OnGlobalConfirm += (_, isPaid) => events.Add($"confirm {isPaid}");
        EntityBuilder.OnGlobalUnpack += _ => events.Add("unpack");
        EntityBuilder.OnGlobalBuilt += (_, isBuilt) => events.Add($"built {isBuilt}");

        var builder = EntityBuilder.CreateDraggable(Valley.Type(type), true, false);
        builder.ViewObjectPosition = FreePlace(builder);
        Map.Instance.DragAccept(false);
        if (!builder.IsDestroyed)
        {
            Valley.Reload();
            Valley.Tap(type);
            Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
            Skip(15);
            Play.Wait(1.2f);
            Valley.Tap(type);
        }

        Assert.Equal(expected, string.Join(", ", events));
        Assert.Equal(coins - 30, Owned("coin"));
        Assert.IsNotType<EntityBuilder>(Assert.Single(Valley.All(type)));
    }

    [PlayTest(WithGameContent = true)]
    public void The_sample_page_reports_a_placed_tent_and_never_saves_its_locked_building()
    {
        var reported = Recorded.Service("analytics");
        Valley.Open("building");
        Valley.Tap("watchtower");
        Assert.True(Play.Shows(Language.Get("Level_needed", (PlayerExperience.Maxlevel + 1).ToString())));

        Play.Tap("Build a lamp");
        var builder = Valley.Find<EntityBuilder>("street-lamp");
        builder.ViewObjectPosition = FreePlace(builder);
        Map.Instance.DragAccept(false);
        Play.Wait(1);
        Assert.Contains(reported, line => line.Contains("BUY_decor") && line.Contains("street-lamp_1"));

        Valley.Reload();
        Assert.Null(Assert.Single(Valley.All("watchtower")).JSONData);
    }

    internal static Vector3 FreePlace(EntityBuilder builder)
    {
        var place = Vector3.Zero;
        Assert.True(Map.FindFreeSpace(builder.MapObject, new Vector3(-8.5f, 0, 7.5f), ref place, 24));
        return place;
    }
}
