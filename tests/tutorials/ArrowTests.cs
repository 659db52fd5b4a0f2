/*
 * Checks where the floating arrow stands on the screen, which way it points and what a tap on it
 * does. The tests open a farm, place the camera with ShowInstant, show an arrow, wait for it to
 * settle and compare screen positions. FloatingGUI finds a pointer by its owner, here mostly the
 * test object itself, while lessons and goals use other owners. Screen Y grows upwards, and an
 * arrow whose Up.Y is positive stands above its target and points down.
 */
namespace Cloverfold.Tests;

public class ArrowTests
{
    /// <summary>
    /// With 0 the yard is in the middle of the view and the arrow has room above the egg sign; with
    /// 3 it is near the top, so the arrow has to turn over to stay off the coins.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(0)]
    [InlineData(3)]
    public void An_arrow_stands_above_the_sign_of_what_is_ready_and_points_up_near_the_counters(int cellsUp)
    {
        Farm.Open(level: 3);
        Valley.OpenAllLand();
        var yard = (EntityYard)Valley.Create("coop", new(6, 0, 3));
        foreach (var hen in yard.Units)
            hen.jobs.SetDrop(Farm.Products(("egg", 1)));
        yard.Units[0].StateChange(EntityState.IDLE);
        GameCamera.Instance.ShowInstant(yard.Position - new Vector3(cellsUp, 0, cellsUp));
        Play.Wait(1);
        // Taken before the arrow exists, so that the comparison below shows that the arrow did not
        // move the camera.
        var foot = World.OnScreen(yard.Position);

        FloatingGUI.ArrowShow(this, yard, FloatingGUI.GetRelativeOffset(yard, Vector3.UnitY));
        Play.Wait(2);
        Play.Look("hens-" + cellsUp);

        var arrow = FloatingGUI.Get(this).Transform;
        var (tip, sign) = (SimulatedPlayer.PlaceOf(arrow.SceneObject), World.OnScreen(yard.ViewGameObject.GetBelow<BubbleSize>().Transform.Position));
        Assert.Equal(foot, World.OnScreen(yard.Position));
        if (cellsUp == 0)
            Assert.True(Math.Abs(tip.X - sign.X) < 2 && tip.Y - sign.Y > 40 && arrow.Up.Y > 0, $"The arrow covers the eggs: {tip} {sign}");
        else
            Assert.True(tip.Y < Pointer.ScreenSize.Y - 70 && arrow.Up.Y < 0, $"The arrow covers the coins: {tip}");
    }

    // A button with a gift for a video must not lie over what the arrow points at, nor come back under the player's hand without need.
    [PlayTest(WithGameContent = true)]
    public void Only_an_arrow_at_the_right_edge_takes_the_buttons_there_away()
    {
        Farm.Open(level: 3);
        var mailbox = Valley.Find("mailbox");

        Assert.Equal((false, true), (HidesOffers(0), HidesOffers(6)));
        FloatingGUI.Hide(this);
        Play.Wait(1);
        Assert.False(GUIManager.IsUIHidden("Offers"));

        bool HidesOffers(float cellsRight)
        {
            // X up and Z down is the way to the right on the screen, so the camera goes the
            // opposite way.
            GameCamera.Instance.ShowInstant(mailbox.Position - new Vector3(cellsRight, 0, -cellsRight));
            FloatingGUI.ArrowShow(this, mailbox, FloatingGUI.GetRelativeOffset(mailbox, Vector3.UnitY));
            Play.Wait(1);
            Play.Look($"{cellsRight} cells to the right");
            return GUIManager.IsUIHidden("Offers");
        }
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(2, false)]
    [InlineData(9, true)]
    public void An_arrow_points_up_where_it_would_cover_the_wish_of_somebody_behind(int cellsBehind, bool isAbove)
    {
        Farm.Open(level: 3);
        var mailbox = Valley.Find("mailbox");
        GameCamera.Instance.ShowInstant(mailbox.Position);
        // The bubble is straight behind the mailbox, thus higher on the screen: two cells leave it
        // where an arrow above the mailbox would lie, nine put it out of the way.
        Bubbles.GetBubbleNode(World.Put(mailbox.Position.X + cellsBehind, mailbox.Position.Z + cellsBehind, Vector3.One).Transform).GroupAdd().Icon(null, BubbleType.Drop);
        Play.Wait(1);

        FloatingGUI.ArrowShow(this, mailbox, FloatingGUI.GetRelativeOffset(mailbox, Vector3.UnitY));
        Play.Wait(1);
        Play.Look("wish-behind-" + cellsBehind);

        Assert.Equal(isAbove, FloatingGUI.Get(this).Transform.Up.Y > 0);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_an_arrow_at_the_edge_leads_to_its_target_also_when_it_ends_the_hint()
    {
        Farm.Open(level: 3);
        var barn = Valley.Find("barn");
        GameCamera.Instance.ShowInstant(barn.Position + new Vector3(12, 0, -12));
        // The tap fulfils the wait and the next step removes the hint, so the camera must set off
        // although the tapped arrow is going.
        Lessons.Begin("select barn, marta prompts lesson_tap, arrow on it, wait for a tap or 30 s, end hint");
        Play.Wait(1);
        Play.Look("arrow-at-edge");
        Play.Tap(SimulatedPlayer.PlaceOf(Pupil.Pointer.SceneObject.GetBelow<Image>().SceneObject));
        Play.Wait(1.5f);
        Play.Look("arrow-followed");
        Assert.True(GameCamera.Camera.WorldToViewport(barn.Position) is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f });
        Assert.Equal((0, barn.ViewGameObject), (WindowBase.Opened.Count, ExShow.Shown));
    }

    [PlayTest(WithGameContent = true)]
    public void The_second_tap_of_a_double_tap_does_not_follow_an_arrow_that_the_first_has_brought()
    {
        Farm.Open(level: 3);
        var barn = Valley.Find("barn");
        GameCamera.Instance.ShowInstant(barn.Position + new Vector3(12, 0, -12));
        FloatingGUI.ArrowShow(this, barn.ViewObjectTransform);
        Play.Wait(1);
        // The first arrow only serves to learn where its image will lie; it is hidden again so
        // that the first tap below falls on the map.
        var place = SimulatedPlayer.PlaceOf(Pupil.Pointer.SceneObject.GetBelow<Image>().SceneObject);
        FloatingGUI.Hide(this);
        Play.Wait(1);
        // The first tap reaches the map and brings the arrow under the finger, where the second
        // lands.
        Map.OnClick += (_, _) => FloatingGUI.ArrowShow(this, barn.ViewObjectTransform);
        var view = GameCamera.Transform.Position;
        Play.Tap(place);
        Play.Tap(place);
        Play.Wait(1.5f);
        Assert.True(FloatingGUI.DoesExists(this));
        Assert.Equal(view, GameCamera.Transform.Position);
    }

    [PlayTest(WithGameContent = true)]
    public void An_arrow_at_one_of_several_buttons_stands_over_that_one()
    {
        Farm.Open(level: 2);
        Farm.Give("coin", 100);
        Shopping.Pick("bakery");
        // An arrow over the middle of the whole group would stand beside this button, outside the
        // two pixels allowed below.
        var tick = Bubbles.GetBubbleNode(Map.DraggedObject.transform).GroupFind(UIConfirmAction.Instance).GetBubbles()[0];

        FloatingGUI.ArrowShow(this, tick.Transform, Vector3.UnitY);
        Play.Wait(1);
        Play.Look("tick");

        Assert.InRange(SimulatedPlayer.PlaceOf(FloatingGUI.Get(this).SceneObject).X - World.OnScreen(tick.Transform.Position).X, -2, 2);
    }

    [PlayTest(WithGameContent = true)]
    public void Land_that_is_paid_is_shown_by_its_bubble()
    {
        Farm.Open(level: 5);
        var goal = new SceneObject("Quest").Add<QuestLogicBuyArea>();
        goal.Target = AreaManager.Instance.Areas.Find(static area => !area.Unlocked && area.EnabledForOpen);
        // The unlocking ends one second ahead and the skip of two passes it, so the area already
        // waits with its bubble when the goal is shown.
        goal.Target.UnlockFinishTime = Clocks.time + 1;
        Farm.Skip(2);
        Play.Wait(1.5f);

        goal.Show();
        Play.Wait(2);

        Assert.Equal(goal.Target.Transform, FloatingGUI.GetTarget(GameCamera.Instance));
        Assert.NotNull(Bubbles.TopOf(goal.Target.Transform));
    }
}
