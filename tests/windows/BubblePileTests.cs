namespace Cloverfold.Tests;

public class BubblePileTests
{
    readonly List<string> taps = [];

    [PlayTest(WithGameContent = true)]
    public void A_bubble_with_a_number_stands_only_for_things_of_one_type_and_a_tap_reaches_them_all()
    {
        Open(GameCamera.ZoomLevel.Far);
        var hive = Show("beehive", BubbleType.Drop, 0);
        var other = Show("beehive", BubbleType.Drop, 0.2f);
        Show("round-post", BubbleType.Drop, 1.6f);
        Play.Wait(1);
        Play.Look("piles");
        Assert.Equal("beehive 2, round-post", Seen());

        Tap(hive);
        Assert.Equal("beehive, beehive", string.Join(", ", taps));

        // On a slow machine the ring of a long press hides the bubble before the press is too long for a tap.
        Play.FrameLength = 0.05f;
        Tap(hive, hold: 0.25f);
        Assert.Equal(4, taps.Count);

        other.ViewObjectPosition += new Vector3(5, 0, -5);
        Play.Frames(2);
        Assert.Equal("beehive, beehive, round-post", Seen());

        // Feats have a bubble of their own over the house, which has another meaning.
        Bubbles.GetBubbleNode(hive.ViewObjectTransform.Child(0)).GroupAdd().Icon(null, BubbleType.Drop);
        Play.Frames(2);
        Assert.Equal("beehive, beehive, beehive, round-post", Seen());
    }

    [PlayTest(WithGameContent = true)]
    public void Upgrades_that_never_stand_apart_can_be_tapped_once_the_view_is_near()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var first = Show("beehive", BubbleType.Upgrade, 0);
        Show("mailbox", BubbleType.Upgrade, 0.2f);
        Play.Wait(1);

        Tap(first);
        Assert.Empty(taps);
        Tap(first);

        Assert.Equal(("beehive", "beehive 2"), (string.Join(", ", taps), Seen()));
    }

    [PlayTest(WithGameContent = true)]
    public void From_afar_a_note_hides_below_what_can_be_taken_until_the_view_comes_nearer_or_they_part()
    {
        Open(GameCamera.ZoomLevel.Far);
        var note = Show("mailbox", BubbleType.Icon, 0);
        var drop = Show("beehive", BubbleType.Drop, 0.2f);
        Play.Wait(1);
        Assert.Equal((false, true), (IsWhole(note), IsWhole(drop)));

        note.ViewObjectPosition += new Vector3(5, 0, -5);
        Play.Frames(2);
        Assert.True(IsWhole(note));

        note.ViewObjectPosition -= new Vector3(5, 0, -5);
        Play.Frames(2);
        Assert.False(IsWhole(note));
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal, instant: true);
        Play.Frames(2);
        Assert.True(IsWhole(note));
    }

    [PlayTest(WithGameContent = true)]
    public void From_afar_a_wish_that_can_be_granted_is_seen_before_one_that_cannot()
    {
        Open(GameCamera.ZoomLevel.Far);
        var (upper, lower) = (Ask("flour", 0.2f), Ask("egg", 0));
        Play.Wait(1);
        Assert.Equal((true, false), (IsWhole(upper), IsWhole(lower)));

        Pantry.Give("egg 4");
        Play.Wait(1);
        Assert.Equal((false, true), (IsWhole(upper), IsWhole(lower)));

        static EntityBase Ask(string good, float up)
        {
            var entity = Valley.Create("mailbox");
            entity.ViewObjectPosition = GameCamera.PointCamera() + up * new Vector3(0.7f, 0, 0.7f);
            CustomerBubbleCreator.MakeBubble(new QuestInfo { State = QuestState.Active, Tasks = [new(Farm.Good(good), 4)] }, entity.BubbleNode, "test");
            return entity;
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_a_bubble_that_has_just_gone_does_not_open_the_building_behind_it()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var mailbox = Show("mailbox", BubbleType.Icon, 0);
        var shed = Valley.Create("tool-shed");
        shed.ViewObjectPosition = mailbox.Position + new Vector3(1, 0, 1);
        Play.Wait(1);
        var spot = World.OnScreen(mailbox.BubbleNode.SceneObject.GetBelow<KeepsClear>().Transform.ToWorld(new Vector3(0, 0.4f, 0)));
        Play.Look("before");
        mailbox.BubbleNode.GroupFind("test").RemoveGroupForced();
        Play.Wait(0.2f);

        Play.Tap(spot);
        Play.Wait(1);
        Assert.Empty(WindowBase.Opened);
        Play.Tap(spot);
        Assert.NotEmpty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_a_bubble_that_has_just_gone_does_not_choose_the_land_behind_it()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var (lands, meadow) = (0, AreaManager.Instance.Areas.Find(static area => area.ObjectName == "brook-meadow"));
        AreaManager.OnAreaSelected += _ => lands++;
        GameCamera.Instance.ShowInstant(AreaManager.GetVisiblePoint(meadow));
        var mailbox = Show("mailbox", BubbleType.Icon, 0);
        Play.Wait(1);
        var spot = World.OnScreen(mailbox.BubbleNode.SceneObject.GetBelow<KeepsClear>().Transform.ToWorld(new Vector3(0, 0.4f, 0)));
        Play.Press(spot);
        mailbox.BubbleNode.GroupFind("test").RemoveGroupForced();
        Play.Frames(1);
        Play.Release();
        Assert.Equal(0, lands);
        Play.Wait(0.5f);

        Play.Tap(spot);
        Assert.Equal(0, lands);
        Play.Wait(1);
        Play.Tap(spot);
        Assert.Equal(1, lands);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(720, 1280)]
    public void At_first_sight_bubbles_are_smaller_than_the_buttons_of_the_interface(int width, int height)
    {
        var window = (HeadlessWindow)App.Window;
        (window.Width, window.Height) = (width, height);
        Valley.Open();
        var bubble = Show("beehive", BubbleType.Drop, 0);
        Play.Wait(1);
        var back = bubble.BubbleNode.SceneObject.GetBelow<SpritePainter>().Transform;
        var shown = Vector2.Distance(World.OnScreen(back.ToWorld(Vector3.Zero)), World.OnScreen(back.ToWorld(new(0.68f, 0, 0))));
        Assert.InRange(shown / (72 * GUIManager.Canvas.Scale), 0.65f, 0.85f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_bubble_below_a_counter_stays_while_the_coins_that_arrive_make_the_counter_jump()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var bubble = Show("beehive", BubbleType.Icon, 0);
        Play.Wait(1);
        var coin = SceneObject.All<CoversMap>().Find(static piece => piece.SceneObject.ObjectName == "Icon").Transform;
        var place = GUIManager.PositionConvert(coin.Position, CoordSpace.UISpace, CoordSpace.ScreenSpace);
        // The bubble hangs above its hive, and begins on the coin.
        place.Y -= 50;
        do
        {
            place.Y -= 2;
            bubble.ViewObjectPosition = GameCamera.PointRaycast(GameCamera.Camera.ScreenRay(new(place.X, place.Y)));
            Play.Frames(2);
        }
        while (!IsWhole(bubble));

        coin.LocalScale = new(1.2f);
        Play.Frames(2);
        Assert.True(IsWhole(bubble));
    }

    [PlayTest(WithGameContent = true)]
    public void While_the_view_slides_a_bubble_comes_down_onto_its_mill_below_the_counters_without_a_jump_and_is_tapped_there()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var mill = Show("windmill", BubbleType.Drop, 3);
        Play.Wait(1);
        var bubble = mill.BubbleNode.SceneObject.GetBelow<KeepsClear>().Transform;
        Slide(new(-0.07f, 0, -0.07f), 50);
        Tap(mill);
        Assert.Equal(["windmill"], taps);
        // Beside the counters there is room up to the edge.
        Slide(new(0.07f, 0, -0.07f), 50);

        void Slide(Vector3 way, int steps)
        {
            for (; steps > 0; steps--)
            {
                var (before, ground) = (World.OnScreen(bubble.Position), World.OnScreen(mill.Position));
                GameCamera.Instance.ScrollTo(GameCamera.Instance.GetPosition() + way);
                Play.Frames(1);
                Assert.True(IsWhole(mill));
                Assert.InRange(Vector2.Distance(before, World.OnScreen(bubble.Position)), 0, 1.5f * Vector2.Distance(ground, World.OnScreen(mill.Position)));
            }
        }
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(720, 1280)]
    public void The_margins_of_the_view_hold_the_whole_main_interface_also_while_it_is_hidden(int width, int height)
    {
        var window = (HeadlessWindow)App.Window;
        (window.Width, window.Height) = (width, height);
        Farm.Open(20);
        Play.Wait(1);
        var margins = CoversMap.FindMargins();
        Assert.True(margins.X + margins.Z < 0.4f && margins.Y + margins.W < 0.4f, $"{margins}");
        var clear = Rect.FromCorners(margins.X * width, margins.Y * height, (1 - margins.Z) * width, (1 - margins.W) * height);
        Assert.All(SceneObject.All<CoversMap>(), piece => Assert.False(clear.Contains(SimulatedPlayer.PlaceOf(piece.SceneObject)), piece.SceneObject.ObjectName));

        GUIManager.UIHideAll(this);
        Play.Wait(1);
        // Only the offers at the right go for good.
        Assert.InRange((CoversMap.FindMargins() with { Z = margins.Z } - margins).Length(), 0, 0.001f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_bubble_steps_aside_from_a_button_at_the_edge_and_is_tapped_there()
    {
        Farm.Open(4);
        var mill = Show("windmill", BubbleType.Drop, 0);
        Play.Wait(1);
        ShowBehindButton(mill, 0);
        Assert.True(IsWhole(mill));
        Tap(mill);
        Assert.Equal(["windmill"], taps);
    }

    [PlayTest(WithGameContent = true)]
    public void The_bubble_of_a_cow_behind_a_button_steps_aside_within_the_pasture()
    {
        Farm.Open(5);
        var pasture = (EntityYard)Valley.Create("pasture");
        Valley.Create("cow");
        var cow = pasture.Units[0];
        cow.jobs.AddJob(cow.jobs.RecipeList[0]);
        Farm.Skip(1800);
        Play.Wait(1);
        cow.ViewObjectWorldPosition = pasture.Position;
        ShowBehindButton(cow, 40);
        Assert.True(IsWhole(cow));
    }

    /// <summary>Moves the view until the bubble is at the edge of the shop's button, or so many pixels behind it.</summary>
    static void ShowBehindButton(EntityBase entity, float pixels)
    {
        var bubble = World.OnScreen(entity.ViewGameObject.GetBelow<KeepsClear>().Transform.Position);
        var height = SimulatedPlayer.PlaceOf(ShopButton.Instance.SceneObject).Y;
        var edge = new Vector2(CoversMap.FindWalls(height, height).Right + pixels, height);
        GameCamera.Instance.ScrollTo(GameCamera.Instance.GetPosition() + GameCamera.PointScreen2World(bubble) - GameCamera.PointScreen2World(edge));
        Play.Frames(2);
    }

    static bool IsWhole(EntityBase entity) => entity.ViewGameObject.GetBelow<KeepsClear>().Transform.LocalScale.X > 0.99f;

    static void Open(GameCamera.ZoomLevel zoom)
    {
        Valley.Open();
        PlayerEntities.Current.GetEntities().ForEach(static entity => entity.ViewObjectDestroy());
        GameCamera.Instance.Zoom(zoom, instant: true);
        Play.Frames(2);
    }

    /// <summary>Puts a thing with a bubble on the meadow, so far to the right of the middle of the view.</summary>
    EntityBase Show(string thing, BubbleType type, float right)
    {
        var entity = Valley.Create(thing);
        entity.ViewObjectPosition = GameCamera.PointCamera() + right * new Vector3(0.7f, 0, -0.7f);
        entity.BubbleNode.GroupAdd("test", 0).Icon(AssetStore.Load<Sprite>("items/flour"), type).AddOnClick(() => taps.Add(thing));
        return entity;
    }

    static void Tap(EntityBase entity, float hold = 0)
    {
        Play.Press(World.OnScreen(entity.BubbleNode.SceneObject.GetBelow<BubblePile>().Transform.ToWorld(new Vector3(0, 0.3f, 0))));
        Play.Wait(hold);
        Play.Release();
        Play.Wait(1.5f);
    }

    static string Seen()
    {
        var seen = SceneObject.All<BubblePile>().FindAll(static pile => pile.IsSeen).ConvertAll(static pile =>
            $"{pile.SceneObject.GetAbove<EntityView>().Entity.EntityData.ObjectName} {(pile.SceneObject.GetBelow<WorldText>() is var count && count != null ? count.text : "")}".Trim());
        seen.Sort();
        return string.Join(", ", seen);
    }
}
