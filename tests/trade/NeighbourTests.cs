namespace Cloverfold.Tests;

using System.Linq;

public class NeighbourTests
{
    static List<EntityCitizen> Citizens => PlayerEntities.Current.GetEntities<EntityCitizen>();

    static string Walking => string.Join(' ', PlayerEntities.Current.GetEntities(static one => one.name is "marta" or "otto" or "nela" or "pim" or "gorm")
        .ConvertAll(static one => one.name).Order());

    [PlayTest(WithGameContent = true)]
    public void Neighbours_stroll_over_open_ground_and_a_favour_is_paid_and_followed_by_another_after_half_an_hour()
    {
        Open();
        var marta = Valley.Find<EntityCitizen>("marta");
        var wish = Assert.Single(marta.Quest.Tasks);
        Assert.True(wish.Data.GotTag("crop") && wish.Count is >= 3 and <= 5, wish.ToString());
        Gate.GiveGoodsFor(marta);
        var (coins, stars) = (Market.Coins, Farm.Owned("star"));
        Serve(marta);
        Assert.Equal((coins + Math.Round(wish.Count * wish.Data.BasicPrice * 1.2), stars + 2), (Market.Coins, Farm.Owned("star")));

        var visited = new HashSet<EntityBase>();
        var places = new HashSet<(string, Node)>();
        for (var waited = 0f; visited.Count < 2; waited += 0.25f)
        {
            Assert.True(waited < 240, "Marta does not go from door to door.");
            Play.Wait(0.25f);
            // Nobody goes indoors while a quest is being offered.
            if (WindowBase.Opened.Count > 0)
                Story.Listen();
            if (marta.ViewObject == null)
                visited.Add(marta.Target);
            foreach (var unit in TownUnit.Units.FindAll(static unit => unit.View.Entity is not EntityCustomer))
            {
                var node = Map.Instance[unit.Transform.Position];
                Assert.True(NavGrid.Current.IsOpen(unit.Transform.Position, -1), $"{unit.ObjectName} stands at {unit.Transform.Position}.");
                places.Add((unit.ObjectName, node));
            }
        }
        Play.Look("neighbours");
        Assert.All((string[])["otto", "nela", "pim"], name => Assert.True(places.Count(place => place.Item1 == name) > 3, name));
        Assert.Null(marta.Quest);
        Farm.Skip(1800);
        Play.Wait(1.1f);
        Assert.True(marta.HasWish);
    }

    [PlayTest(WithGameContent = true)]
    public void Each_neighbour_is_there_once_after_a_load_a_level_and_a_lesson_that_removed_them()
    {
        Open();
        Valley.Reload();
        WaitForAll();
        Lessons.Begin("neighbours go home");
        Assert.Equal("", Walking);
        Assert.Empty(PlayerEntities.Current.GetEntities(static one => one.CitizenTargetIsBusy));

        var otto = (EntityCitizen)EntityBase.Create(Valley.Type("otto"), new Vector3(-5.5f, 0, 5.5f));
        Play.Wait(1);
        Assert.Null(otto.Quest);
        Lessons.Begin("neighbours come out", "Second");
        Player.Current.level++;
        WaitForAll();
        Gate.WaitUntil(() => otto.HasWish);
        Assert.Equal(2, Tasks.Current.ActiveQuests.Count(static quest => quest.Owner == TaskDatabase.Get("favours")));

        Farm.Give("apple", 1);
        Lessons.Begin("9 neighbours ask for some fruit", "Third");
        Assert.Equal("apple x1", Assert.Single(Citizens.FindAll(static one => one.Quest.Owner == null)).Quest.Tasks[0].ToString());
    }

    [PlayTest(WithGameContent = true)]
    public void A_neighbour_whom_no_house_hides_explains_favours()
    {
        Open();
        var lesson = Lessons.Begin("select a neighbour who asks for something");
        for (var waited = 0; lesson.IsPlaying(); waited++)
        {
            Assert.True(waited < 2000, "All neighbours are hidden.");
            Play.Frames(1);
        }
        var chosen = (EntityCitizen)Assert.Single(lesson.Targets);
        Assert.True(chosen.HasWish && StandingRoom.IsOpen(Map.Instance[chosen.Position]));
    }

    [PlayTest(WithGameContent = true)]
    public void The_aunts_come_one_after_another_whoever_else_is_served_or_refused()
    {
        Farm.Open(9);
        Valley.OpenAllLand();
        Story.Begin("three-aunts");
        Farm.Give("bun", 6);
        Gate.WaitUntil(static () => Citizens.Exists(static one => one.name == "marta" && one.HasWish));
        Valley.Find<EntityCitizen>("marta").TryCompleteQuest();
        Valley.Find<EntityCitizen>("aunt-rose").TryRejectQuest();
        Play.Frames(3);
        Serve(Valley.Find<EntityCitizen>("aunt-rose"));
        Valley.Reload();
        Story.Listen();
        Serve(Valley.Find<EntityCitizen>("aunt-violet"));
        Serve(Valley.Find<EntityCitizen>("aunt-daisy"));
        Assert.Equal(0, Farm.Owned("bun"));
        Assert.True(Story.IsDone("three-aunts"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_gardener_works_on_land_that_is_being_opened_also_after_a_restart()
    {
        Farm.Open(10);
        Farm.Give("coin", 500);
        AreaManager.GetArea(3).UnlockFinishTime = Clocks.time + 60;
        Play.Wait(1);
        Valley.Show(Assert.Single(Valley.All("gardener")));
        Play.Look("gardener");
        Valley.Reopen();
        Assert.Equal(3, AreaManager.AreaGet(Assert.Single(Valley.All("gardener")).Position));
        Farm.Skip(61);
        Play.Wait(1.5f);
        Assert.Empty(Valley.All("gardener"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_house_in_front_of_a_neighbour_shines_through_while_goods_are_dragged_over()
    {
        Open();
        var (marta, house) = (Valley.Find<EntityCitizen>("marta"), Valley.Find("post-yard"));
        Gate.WaitUntil(() => marta.ViewObject != null);
        marta.StopMoving();
        marta.ViewObjectPosition = house.Position + new Vector3(2, 0, 2);
        var picture = house.ViewObjectTransform.Find("Picture").SceneObject.Get<SpritePainter>();
        Gate.Window.Open(marta);
        Play.Wait(1);
        Play.Look("neighbour-behind-a-house");
        Assert.InRange(picture.Color.A, 0.1f, 0.6f);
        Gate.Window.Close();
        Play.Wait(1);
        Assert.Equal(1, picture.Color.A);
    }

    static void Open()
    {
        Farm.Open(5);
        Valley.OpenAllLand();
        Shortcuts.MarkEarlier(Story.Quest("three-aunts"));
        Player.Current.level = 6;
        Story.Listen();
        WaitForAll();
    }

    static void WaitForAll() => Gate.WaitUntil(static () => Walking == "marta nela otto pim" && Citizens.TrueForAll(static one => one.HasWish));

    static void Serve(EntityCitizen citizen)
    {
        Story.Listen();
        Gate.WaitUntil(() => citizen.ViewObject != null);
        citizen.StopMoving();
        Gate.WaitUntil(() => TownUnit.Units.TrueForAll(other => other.View == citizen.ViewObject || Vector3.Distance(other.Transform.Position, citizen.Position) > 1));
        Valley.Tap(citizen);
        Play.Wait(1);
        Play.Look("favour-" + citizen.name);
        Assert.Null(Gate.Window.SceneObject.GetBelow<UICustomerList>());
        Assert.Equal(!citizen.name.StartsWith("aunt"), Play.Shows("Wish/Swap"));
        Gate.HandOver();
    }
}
