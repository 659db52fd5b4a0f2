/*
 * Plays the production windows with their aids switched off, so that what a stroke or a tap does
 * by itself can be seen. Plain takes the aids from a window, Fields or Row lays out things to work
 * on, and simulated taps and strokes follow. The settings belong to the window that the GUIManager
 * hands out, so the tests change them before the tap that opens it.
 */
using static Cloverfold.Tests.Clearing;
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

/// <summary>The windows of production without the settings with which the valley helps its players.</summary>
public class UnassistedWindowTests
{
    static T Plain<T>() where T : UIFeedBase
    {
        var window = GUIManager.Instance.GetWindow<T>();
        (window.CollectOnTap, window.ForgivesStrokes, window.RevealsTargets, window.StaysAtWork) = ([], false, false, false);
        return window;
    }

    /// <summary>
    /// Destroys what stands in the valley and sets one field at each x; without places it just
    /// clears the land.
    /// </summary>
    static EntityFarm[] Fields(params float[] places)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            entity.Destroy();
        var fields = Array.ConvertAll(places, x => (EntityFarm)EntityBase.Create(Valley.Type("field"), new(x, 0, 7)));
        Play.Wait(0.3f);
        return fields;
    }

    [PlayTest(WithGameContent = true)]
    public void A_tool_serves_its_whole_category_from_the_tapped_thing_on_and_then_the_window_closes()
    {
        Open(level: 20);
        Plain<UIGarbageInterface>();
        var row = Row("bramble", "boulder", "bramble");
        Valley.Tap(row[1]);
        Assert.False(Play.Shows("5/3"));

        Stroke("spade", row);
        Play.Wait(1);

        // The stroke meets the first bramble before the tapped boulder and so leaves it alone; the
        // boulder stands with 2 lives and the second bramble is gone.
        Assert.Equal([false, false, true], Array.ConvertAll(row, static one => one.IsDestroyed));
        Assert.Equal((2, 3, false), ((int)row[1].Lives, Owned("spade"), UIFeedBase.CurrentFeedWindow != null));
    }

    [PlayTest(WithGameContent = true)]
    public void The_basket_reaps_what_it_passes_and_the_view_follows_it_to_the_next_ripe_field()
    {
        Open(level: 3);
        var window = Plain<UIProduceInterface>();
        var fields = Fields(-11, -9, -5);
        Array.ForEach(fields, static field => field.jobs.SetDrop(Products(("wheat", 3))));
        Valley.Tap(fields[0]);
        // Remembered before the stroke, because a changed place on screen is the sign that the
        // view has moved.
        var place = PlaceOf(fields[2]);

        Stroke(null, fields[1]);
        Play.Wait(1);

        Assert.Equal([true, false, true], Array.ConvertAll(fields, static field => field.IsReady()));
        Assert.Same(window, UIFeedBase.CurrentFeedWindow);
        Assert.NotEqual(place, PlaceOf(fields[2]));
    }

    [PlayTest(WithGameContent = true)]
    public void After_a_speed_up_the_timer_goes_on_to_the_next_field()
    {
        Open(level: 3);
        WindowBase.GetElement<UIProgressInterface>().StaysAtWork = false;
        var fields = Fields(-11, -9);
        fields[0].StartJob(Good("wheat"));
        fields[1].StartJob(Good("corn"));
        Valley.Tap(fields[0]);

        Play.Tap("Job/SpeedUp");
        Play.Wait(1);

        Assert.True(fields[0].IsReady());
        Assert.Equal("Corn", Play.WaitFor("Panel/Title").Get<Text>().text);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_takes_one_product_beside_the_slot_that_is_for_sale()
    {
        Open(level: 3);
        // With ClaimsAll off, one tap takes one of the three loaves and two wait.
        GUIManager.Instance.GetWindow<UIFactory>().TaskPanel.ClaimsAll = false;
        var bakery = Build("bakery");
        Valley.Tap(bakery);
        bakery.jobs.SetDrop(Products(("bread", 1), ("bread", 1), ("bread", 1)));
        Play.Wait(0.7f);
        Assert.True(Play.Shows("Slots/slot/Buy"));

        Play.Tap("Claim");

        Assert.Equal((1, "bread x1, bread x1"), (Owned("bread"), Waiting(bakery.jobs)));
    }

    [PlayTest(WithGameContent = true)]
    public void Feed_serves_the_hen_that_it_touches_and_the_timer_stays_beside_the_window()
    {
        Open(level: 13);
        var window = Plain<UIFeedAnimalInterface>();
        Fields();
        var yard = (EntityYard)Valley.Create("coop", new(-3, 0, 3));
        Play.Wait(1.5f);
        Give("corn", 5);
        yard.Units[0].jobs.SetDrop(Products(("egg", 1)));
        Valley.Tap(yard.Units[0]);
        // CollectOnTap is empty, so tapping the hen with an egg opens the window and collects
        // nothing.
        Assert.Equal((true, 0), (window.IsOpened, Owned("egg")));

        // The hens stand together away from the middle, so a drop on the yard touches none and
        // feeds none.
        yard.Units.ForEach(static hen => hen.ViewObjectPosition = new(0.9f, 0, -0.9f));
        Stroke("egg", yard);
        Assert.False(yard.Units[1].jobs.GotJob());

        Press(yard.Units[1], "egg");
        // The egg has to be taken with the basket before this hen can be fed.
        Press(yard.Units[0], null);
        Press(yard.Units[0], "egg");
        Assert.True(yard.Units.TrueForAll(static hen => hen.jobs.GotJob()));
        Assert.True(window.IsOpened && GUIManager.IsWindowOpened<UIProgressInterface>());
        // The timer takes the feed window with it when it closes.
        WindowBase.Close<UIProgressInterface>();
        Assert.False(window.IsOpened);

        static void Press(EntityBase hen, string cell)
        {
            Play.Press(CellOf(cell));
            Play.MoveTo(World.OnScreen(hen.Position + new Vector3(0, 0.2f, 0)));
            Play.Release();
            Play.Wait(0.6f);
        }
    }
}
