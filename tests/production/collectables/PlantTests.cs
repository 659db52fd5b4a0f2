using static Cloverfold.Tests.Clearing;
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class PlantTests
{
    /// <summary>The picture of a plant, which it also has after its view was switched off.</summary>
    static string Look(EntityBase plant)
    {
        plant.ViewGameObject.SetActive(false);
        plant.ViewGameObject.SetActive(true);
        Play.Frames(1);
        return plant.GetViewComponentInChildren<SpritePainter>().Sprite.ObjectName;
    }

    [PlayTest(WithGameContent = true)]
    public void A_tree_bears_twelve_times_and_compost_wakes_it()
    {
        Open(level: 20);
        Row();
        Give("coin", 60);
        var tree = (EntityPlant)Shopping.Buy("apple-tree");
        Play.Wait(1);
        GUIManager.Instance.CloseAllWindows(true);
        Play.Wait(1);
        Valley.Tap(tree);
        Play.Look("tree grows");
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        Assert.Equal(CollectResult.UnknownError, tree.Collect(false));

        Skip(3600);
        Play.Wait(1);
        Assert.Equal("apple-tree-ripe", Look(tree));
        Use(null, tree);
        Assert.Equal((3, "apple-tree"), (Owned("apple"), Look(tree)));

        Valley.Reload();
        tree = Valley.Find<EntityPlant>("apple-tree");
        for (var harvest = 1; harvest < 20; harvest++)
        {
            Skip(3600);
            tree.jobs.ClaimDrop(false);
        }
        Assert.Equal((36, "tired-tree"), (Owned("apple"), Look(tree)));

        Give("compost", 1);
        Use("compost", tree);
        Assert.Equal((0, 11, "apple-tree"), (Owned("compost"), (int)tree.Lives, Look(tree)));
        Assert.True(tree.jobs.GotJob());
    }

    [PlayTest(WithGameContent = true)]
    public void The_basket_takes_fruit_that_fits_and_no_logs()
    {
        Open(level: 20);
        var row = Array.ConvertAll(Row("apple-tree", "young-pine", "raspberry-bush", "cherry-tree"), one => (EntityPlant)one);
        Skip(14400);
        FillBarn(roomLeft: 7);

        Use(null, row);

        Assert.Equal((3, 0, 3, 0), (Owned("apple"), Owned("log"), Owned("raspberry"), Owned("cherry")));
        Assert.Equal([false, true, false, true], Array.ConvertAll(row, plant => plant.GotDrop()));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("compost", 110, false)]     // a house may hide where it stands
    [InlineData("axe", 110, true)]
    [InlineData("compost", 600, true)]
    public void Only_compost_also_works_a_little_beside_its_plant(string tool, int pixels, bool isDead)
    {
        Open(level: 20);
        var tree = (EntityPlant)Row("apple-tree")[0];
        tree.SetLives(0);
        Give(tool, 1);
        var owned = Owned(tool);
        Valley.Tap(tree);
        Play.Press(CellOf(tool));
        Play.MoveTo(PlaceOf(tree) - new Vector2(pixels, 40));
        Play.Release();
        Play.Wait(1);
        Assert.Equal((isDead, isDead ? owned : owned - 1), (tree.IsDead, Owned(tool)));
    }

    [PlayTest(WithGameContent = true)]
    public void Missing_compost_is_bought_for_all_tired_trees_and_the_axe_clears_one()
    {
        Open(level: 20);
        var row = Array.ConvertAll(Row("apple-tree", "young-pine", "raspberry-bush", "cherry-tree"), one => (EntityPlant)one);
        Array.ForEach(row, plant => plant.SetLives(0));
        Play.Frames(2);
        Assert.Equal([true, false, false, false], Array.ConvertAll(row, AsksForCompost));
        Give("compost", 1);
        var asked = AnswerShortage();

        // Which of them was tapped makes no difference.
        Valley.Tap(row[2]);
        Stroke("compost", row[..3]);
        Play.Wait(2.5f);
        Assert.True(AsksForCompost(row[3]));
        Assert.Equal(["compost x2"], asked);
        Assert.Equal([false, false, false, true], Array.ConvertAll(row, plant => plant.IsDead));

        Use("axe", row[3], row[0]);
        Assert.Equal((true, false, 4, 1), (row[3].IsDestroyed, row[0].IsDestroyed, Owned("axe"), Owned("log")));

        static bool AsksForCompost(EntityPlant plant) => plant.BubbleNode is var node && node != null && node.Count > 0;
    }

    [PlayTest(WithGameContent = true)]
    public void Wild_potatoes_cost_two_spades_every_eight_hours()
    {
        Open(level: 20);
        Valley.OpenAllLand();
        var potatoes = Valley.Find<EntityDiggerPlant>("wild-potatoes");
        Valley.Tap(potatoes);
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());

        Skip(8 * 3600);
        Play.Wait(1);
        Use("spade", potatoes);

        Assert.Equal((3, 3), (Owned("spade"), Owned("potato")));
        Assert.InRange(potatoes.jobs.Timer, 8 * 3600 - 5, 8 * 3600);
    }
}
