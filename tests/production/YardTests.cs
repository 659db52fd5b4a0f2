/*
 * Plays yards of hens, cows and sheep from feeding to collecting, with simulated taps and strokes,
 * skipped time and reloads. Tests build a yard with Yard, start jobs by Stroke through the feed
 * window or by Feed directly, let time pass, and read the outcome from Looks, which turns the
 * visible state of the animals into words such as "ready fed hungry". Skip moves the job timers
 * on, while Wait lets frames run so that views, windows and walking catch up; a look at the
 * animals after a skip therefore needs a wait first.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class YardTests
{
    /// <summary>Builds a yard on cleared land and buys animals until it holds so many.</summary>
    static EntityYard Yard(string type = "coop", int animals = 2)
    {
        Open(level: 13);
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            if (entity.name != "barn")
                entity.Destroy();
        var yard = (EntityYard)Valley.Create(type, new(-3, 0, 3));
        // A yard may come with animals, so only the missing ones are made; asking for fewer than
        // it brings removes none. An animal made without a place finds its own way into a yard
        // with room.
        for (var count = yard.Units.Count; count < animals; count++)
            Valley.Create(yard.UnitType.ObjectName);
        Play.Wait(1.5f);
        return yard;
    }

    /// <summary>Drags the cell of a product, or the basket, over all animals, one in each frame.</summary>
    static void Stroke(EntityYard yard, string product)
    {
        // This Stroke hides the one imported from Farm, which the tests therefore call as
        // Farm.Stroke where feed is dropped on a yard instead of drawn over its animals.
        Play.Press(SimulatedPlayer.PlaceOf(UIFeedBase.GetItemObject(product == null ? null : Good(product), false)));
        foreach (var animal in yard.Units)
            Play.MoveTo(World.OnScreen(animal.Position + new Vector3(0, 0.2f, 0)));
        Play.Release();
        Play.Wait(0.6f);
    }

    /// <summary>
    /// The first match wins: a visible product means ready, then the hungry pose, then walking
    /// means fed. An animal with a job that does not walk reads as still, as in a carried yard.
    /// </summary>
    static string Looks(EntityYard yard) => string.Join(' ', yard.Units.ConvertAll(animal =>
        animal.ViewObjectTransform.Find("Picture/Product").SceneObject.ActiveSelf ? "ready"
        : animal.GetViewComponent<Figure>().Pose == Figure.Poses.Hungry ? "hungry" : animal.GetViewComponent<Unit>().IsMoveRoutineActive ? "fed" : "still"));

    static string All(string look, int count) => string.Join(' ', new string[count].Select(_ => look));

    /// <summary>
    /// Puts the first recipe straight into the jobs, with no window or stroke involved.
    /// </summary>
    static void Feed(EntityAnimal animal) => animal.jobs.AddJob(animal.jobs.RecipeList[0]);

    /// <summary>
    /// Takes the larger of the sideways offsets and wants it more than 0.15 short of half the
    /// yard's width: with a YardSize.X of 4 the limit is 1.85. The height may differ by less than
    /// 0.05.
    /// </summary>
    static void AssertInside(EntityYard yard) => Assert.All(yard.Units, animal =>
    {
        var offset = Vector3.Abs(animal.Position - yard.Position);
        Assert.True(MathF.Max(offset.X, offset.Z) < yard.YardSize.X / 2 - 0.15f && offset.Y < 0.05f, $"{animal} stands at {offset} from its yard.");
    });

    [PlayTest(WithGameContent = true)]
    [InlineData("coop", 6, "corn", 1, "egg", 300, 0)]
    [InlineData("pasture", 5, "hay", 1, "milk", 1800, 0.8f)]
    [InlineData("sheepfold", 5, "hay", 2, "wool", 5400, 0.7f)]
    public void One_stroke_feeds_a_full_yard_and_one_tap_collects_from_it(string type, int count, string feed, int portion, string product, int seconds, float room)
    {
        var yard = Yard(type, count);
        // One more than needed: five sheep at 2 hay get 11, and the 1 left after the stroke shows
        // that it took exactly 10.
        Give(feed, count * portion + 1);
        Assert.Equal(All("hungry", count), Looks(yard));
        Valley.Tap(yard.Units[0]);
        Play.Look(type + "-hungry");
        Stroke(yard, product);
        Play.Look(type + "-fed");
        Assert.Equal((All("fed", count), 1), (Looks(yard), Owned(feed)));

        GUIManager.Instance.CloseAllWindows(true);
        var before = yard.Units.ConvertAll(animal => animal.Position);
        // Looks once a second for 15 seconds, since a stroll could leave the yard and return
        // unseen between two distant checks.
        for (var i = 0; i < 15; i++)
        {
            Play.Wait(1);
            AssertInside(yard);
        }
        foreach (var animal in yard.Units)
            Assert.All(yard.Units, other => Assert.True(other == animal || Vector3.Distance(other.ViewObjectPosition, animal.ViewObjectPosition) > room));
        Play.Look(type + "-strolling");
        Assert.All(yard.Units, (animal, i) => Assert.NotEqual(before[i], animal.Position));

        Skip(seconds);
        Play.Wait(1);
        Assert.Equal(All("ready", count), Looks(yard));
        Play.Look(type + "-ready");
        Valley.Tap(yard);
        // An animal that was strolling may finish its few steps first.
        Hands.WaitUntil(() => Looks(yard) == All("hungry", count));
        Assert.Equal((All("hungry", count), count), (Looks(yard), Owned(product)));
        Valley.Tap(yard);
        // One portion of feed is left. Wool takes 2, yet its cell must not be grey either.
        Assert.NotEqual(Materials.Get(MaterialType.Grayscale), UIFeedBase.GetItemObject(Good(product), false).Get<DragItemPrefab>().Image.Material);
    }

    [PlayTest(WithGameContent = true)]
    public void Cows_whose_jobs_end_on_one_spot_step_apart()
    {
        var yard = Yard("pasture", 3);
        yard.Units.ForEach(Feed);
        // The cows are put on one spot before their jobs are ended there by hand, which makes the
        // worst start for stepping apart.
        yard.Units.ForEach(cow => cow.ViewObjectPosition = Vector3.Zero);
        yard.Units.ForEach(cow => cow.jobs.DoCurrentJob());
        Play.Wait(10);
        Assert.Equal("ready ready ready", Looks(yard));
        // i and (i + 1) % 3 give the pairs 0-1, 1-2 and 2-0, so none is missed.
        for (var i = 0; i < 3; i++)
            Assert.True(Vector3.Distance(yard.Units[i].Position, yard.Units[(i + 1) % 3].Position) > 0.4f);
    }

    [PlayTest(WithGameContent = true)]
    public void Missing_feed_is_bought_once_at_the_end_of_the_stroke()
    {
        var yard = Yard(animals: 3);
        yard.Map.IsFlipped = true;
        Give("corn", 1);
        Give("gem", 50);
        var (gems, requests) = (Owned("gem"), 0);
        // Counts the payment questions: the stroke lacks corn for two of the three hens and must
        // ask once, not twice.
        Payment.OnConfirmationRequested += (_, _, _, _, _) => requests++;
        Valley.Tap(yard);
        Stroke(yard, "egg");
        Play.Look("missing-feed");
        Assert.Single(yard.Units, animal => animal.jobs.GotJob());
        Assert.Equal(1, requests);
        // The fed hen's timer, with its prices, does not come up under the hand.
        Assert.False(GUIManager.IsWindowOpened<UIProgressInterface>());
        Play.Tap("Buy");
        Play.Wait(1);
        Assert.Equal("fed fed fed", Looks(yard));
        Assert.True(Owned("gem") < gems);
    }

    [PlayTest(WithGameContent = true)]
    public void The_sign_over_a_ready_animal_hides_with_all_bubbles()
    {
        var hen = Yard(animals: 1).Units[0];
        hen.jobs.SetDrop(Products(("egg", 1)));
        hen.StateChange(EntityState.IDLE);
        Play.Wait(1);
        Assert.True(IsSeen());

        // The test object is the key: UIReset with the same object lifts what it hid. The two
        // frames let the view follow.
        GUIManager.UIHide(this, "Bubbles");
        Play.Frames(2);
        Assert.False(IsSeen());
        GUIManager.UIReset(this);
        Play.Frames(2);
        Assert.True(IsSeen());

        bool IsSeen() => hen.ViewObjectTransform.SceneObject.GetBelow<BubbleSize>() != null;
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("coop", "egg")]
    [InlineData("pasture", "milk")]
    [InlineData("sheepfold", "wool")]
    public void A_tap_on_the_golden_sign_takes_what_all_animals_of_a_yard_have(string type, string product)
    {
        var yard = Yard(type, 3);
        yard.Units.ForEach(Feed);
        // Long enough for the slowest product: eggs take 300 seconds, milk 1800 and wool 5400.
        Skip(5400);
        // Its arrow points at the yard, but the bubble comes first.
        GameCamera.Instance.ShowObject(this, yard.ViewGameObject);
        Play.Wait(2);
        var sign = yard.ViewGameObject.GetAllBelow<BubblePile>().Find(static pile => pile.IsSeen);
        Play.Tap(World.OnScreen(sign.SceneObject.GetBelow<HitSphere>().Bounds.Center));
        Play.Wait(1);
        // No feed window: the tap was used up by the sign and did not reach the yard.
        Assert.Equal((3, false), (Owned(product), GUIManager.IsWindowOpened<UIFeedAnimalInterface>()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_sign_takes_the_tap_also_where_it_lies_over_a_building_that_an_arrow_points_at()
    {
        var yard = Yard(animals: 1);
        Feed(yard.Units[0]);
        Skip(300);
        // Puts the mill between yard and camera. Dropping Y keeps the step on the ground, and a
        // tilted camera makes it shorter than 3 units.
        var mill = Valley.Create("windmill", yard.Position - GameCamera.Camera.Transform.Forward.SetY(0) * 3);
        GameCamera.Instance.ShowObject(this, mill.ViewGameObject);
        Play.Wait(2);
        Play.Look("sign-over-mill");
        Play.Tap(World.OnScreen(yard.ViewGameObject.GetBelow<HitSphere>().Bounds.Center));
        Play.Wait(1);
        Assert.Equal((1, 0), (Owned("egg"), WindowBase.Opened.Count));
    }

    [PlayTest(WithGameContent = true)]
    public void Eggs_that_do_not_fit_into_the_barn_stay_with_their_hens()
    {
        var yard = Yard(animals: 3);
        yard.Units.ForEach(Feed);
        Skip(300);
        // Filled only after the jobs are done, with room for one of three eggs.
        FillBarn(roomLeft: 1);
        Valley.Tap(yard);
        Play.Wait(0.6f);
        Assert.False(GUIManager.IsWindowOpened<UIFeedAnimalInterface>());
        // A full barn does not keep the feed away.
        Valley.Tap(yard);
        Assert.True(GUIManager.IsWindowOpened<UIFeedAnimalInterface>());
        Stroke(yard, null);
        Assert.Equal((1, 2), (Owned("egg"), yard.Units.FindAll(animal => animal.jobs.GotDrop()).Count));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void Animals_come_back_to_their_own_yard_as_they_were(bool restarts)
    {
        var yard = Yard(animals: 3);
        var other = (EntityYard)Valley.Create("coop", new(-10, 0, 2));
        // Gives the hens different states: the first is ready after 300 seconds, the second, fed
        // only then, is still at work, the third is hungry, and a hungry one from the other coop
        // joins as the fourth.
        Feed(yard.Units[0]);
        Skip(300);
        Feed(yard.Units[1]);
        yard.UnitAdd(other.Units[0], false);
        var ids = yard.Units.ConvertAll(animal => animal.ID);
        if (restarts)
            Valley.Reopen();
        else
            Valley.Reload();

        (yard, other) = ((EntityYard)Valley.All("coop")[0], (EntityYard)Valley.All("coop")[1]);
        Assert.Equal(ids, yard.Units.ConvertAll(animal => animal.ID));
        Assert.Equal("ready fed hungry hungry", Looks(yard));
        Assert.Equal((2, 6), (other.Units.Count, Valley.All("hen").Count));
        Play.Wait(2);
        AssertInside(yard);
    }

    [PlayTest(WithGameContent = true)]
    public void A_bought_hen_moves_into_the_new_hen_house_and_can_be_fed_while_the_others_work()
    {
        Open(level: 5);
        Give("coin", 500);
        Valley.OpenAllLand();
        Assert.Equal(CanBuyResult.FailNeedParent, Valley.Type("hen").CanBuy(Player.Current).Type);
        var yard = (EntityYard)Shopping.Buy("coop");
        GUIManager.Instance.CloseAllWindows(true);
        Assert.Empty(Valley.All("hen"));
        Skip(30);
        Play.Wait(0.5f);
        Valley.Tap(yard);
        Play.Wait(2);
        Give("corn", 1);
        Feed(yard.Units[0]);
        Feed(yard.Units[1]);
        Skip(300);
        // The second hen's egg is taken and she starts again, while the first keeps hers, so that
        // the bought hen joins one ready and one working.
        yard.Units[1].jobs.ClaimDropAll(true);
        Feed(yard.Units[1]);
        var cell = Shopping.Cell("hen");
        Play.Look("shop");
        Play.Tap(SimulatedPlayer.PlaceOf(cell.Transform.Find("Buy").SceneObject));
        Play.Wait(1.5f);
        Play.Look("bought");
        Assert.Equal("ready fed hungry", Looks(yard));
        AssertInside(yard);

        Hands.Close();
        Valley.Tap(yard);
        Play.Wait(0.6f);
        Assert.Equal("hungry fed hungry", Looks(yard));
        Give("corn", 1);
        // The tap before this one only collected the egg; with nothing left to collect, this one
        // opens the timer.
        Valley.Tap(yard);
        Play.Look("timer-and-tray");
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        // Corn that falls beside the hens is for the nearest hungry one.
        for (var i = 0; i < 3; i++)
            yard.Units[i].ViewObjectPosition = new(0.9f - 0.2f * i, 0, -0.9f);
        Farm.Stroke("egg", yard);
        Play.Wait(0.6f);
        Assert.Equal("hungry fed fed", Looks(yard));
        Stroke(yard, "egg");
        Assert.Equal("fed fed fed", Looks(yard));
    }

    [PlayTest(WithGameContent = true)]
    public void The_feed_stays_in_reach_when_the_first_egg_is_ready_meanwhile()
    {
        var yard = Yard();
        Give("corn", 5);
        Feed(yard.Units[0]);
        // Leaves 5 seconds of the 300, so the egg gets ready while the window is open.
        Skip(295);
        Valley.Tap(yard);
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());

        Skip(5);
        Play.Wait(1);
        Assert.Equal("ready hungry", Looks(yard));
        Stroke(yard, "egg");
        Assert.Equal("ready fed", Looks(yard));
    }

    [PlayTest(WithGameContent = true)]
    public void Feed_that_is_dropped_in_another_yard_serves_its_nearest_hungry_animal()
    {
        var (yard, other) = (Yard(), (EntityYard)Valley.Create("coop", new(3, 0, -3)));
        Give("corn", 5);
        // One hen there is busy, so the dropped corn has a single hungry hen to go to, although
        // the window was opened from the first yard.
        Feed(other.Units[0]);
        Valley.Tap(yard);
        other.Units[1].ViewObjectPosition = new(0.9f, 0, -0.9f);

        Farm.Stroke("egg", other);
        Play.Wait(0.6f);
        Assert.Equal(("hungry hungry", "fed fed"), (Looks(yard), Looks(other)));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tower_in_front_of_one_of_the_animals_shines_through_while_they_are_served()
    {
        var yard = Yard("pasture");
        var tower = Valley.Create("clock-tower", yard.Position + new Vector3(-1, 0, -4));
        yard.Units[1].ViewObjectPosition = new(1.2f, 0, -1.2f);
        Valley.Tap(yard);
        Play.Wait(1);
        Play.Look("tower");
        Assert.InRange(tower.ViewObjectTransform.Find("Picture").SceneObject.Get<SpritePainter>().Color.A, 0.1f, 0.6f);
    }

    [PlayTest(WithGameContent = true)]
    public void An_animal_needs_a_yard_with_room()
    {
        var yard = Yard(animals: 6);
        var bought = EntityBase.Create(Valley.Type("hen"), new(-9.5f, 0, 2.5f), isComplete: false);
        Play.Frames(3);
        // The sixth hen fills the coop, so the spot is refused until one is destroyed.
        bool CanBePlaced() => Map.CheckFreeSpace(bought.GetViewComponent<MapObject>(), bought.Position);
        Assert.False(CanBePlaced());
        Assert.True(Valley.Create("hen").IsDestroyed);

        yard.Units[0].Destroy();
        Assert.True(CanBePlaced());
        bought.isComplete = true;
        bought.OnBuild();
        Assert.Contains(bought, yard.Units);
    }

    [PlayTest(WithGameContent = true)]
    public void A_yard_reports_what_its_animals_do_and_a_collect_may_bring_compost()
    {
        var yard = Yard();
        var events = new List<string>();
        EntityYard.OnStart += _ => events.Add("start");
        EntityYard.OnAnyReady += _ => events.Add("any");
        EntityYard.OnReady += _ => events.Add("all");
        EntityYard.OnCollect += _ => events.Add("collect");
        EntityYard.OnIdle += _ => events.Add("idle");
        yard.Units.ForEach(Feed);
        Skip(300);
        yard.Units.ForEach(animal => animal.jobs.ClaimDropAll(true));
        // The first ready hen raises any; the second, being the last, raises all and then any.
        // Idle comes once, after the last collect.
        Assert.Equal("start start any all any collect collect idle", string.Join(' ', events));

        for (var i = 0; i < 300; i++)
        {
            yard.Units[0].jobs.SetDrop(Products(("egg", 1)));
            yard.Units[0].jobs.ClaimDropAll(false, method: ProcessMethod.NoCheck);
        }
        // Chance decides, so the range is wide: 3 to 75 of 300 collects is 1 to 25 percent.
        Assert.InRange(Owned("compost"), 3, 75);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void Animals_are_carried_and_flipped_with_their_yard_and_then_walk_on(bool accepts)
    {
        var yard = Yard("sheepfold", 4);
        yard.Units.ForEach(Feed);
        Valley.Carry(yard, new(-9.5f, 0, 2.5f));
        // Carried animals stand, though they were fed; they walk again whether the move is
        // accepted or cancelled.
        Assert.Equal(All("still", 4), Looks(yard));
        Valley.Answer(Icons.flip);
        Play.Look($"carried-{accepts}");
        Valley.Answer(accepts ? Icons.ok : Icons.cancel);
        Assert.Equal(All("fed", 4), Looks(yard));

        var unit = yard.Units[0].GetViewComponent<Unit>();
        var body = unit.Transform.Find("Picture/Facing/Body");
        foreach (var side in (int[])[1, -1])
        {
            unit.Appearance.TurnToward(unit.Transform.Position + GameCamera.Camera.Transform.Right * side);
            // The body's own X axis must point away from the side it is turned to: turned right,
            // it runs left on screen. Measuring on screen covers the flipped yard too.
            Assert.Equal(-side, MathF.Sign(World.OnScreen(body.ToWorld(Vector3.UnitX)).X - World.OnScreen(body.Position).X));
        }
        Skip(5400);
        Play.Wait(12);
        Play.Look($"flipped-{accepts}");
        Assert.True(unit.Transform.Find("Picture/Product/Sign").WorldScale.X > 0, "Its sign is mirrored.");
        AssertInside(yard);
    }

    [PlayTest(WithGameContent = true)]
    public void The_bubble_names_one_wish_after_the_other_and_goes_when_it_is_met()
    {
        var yard = Yard(animals: 3);
        // The third hen ends up ready, the second at work and the first hungry, so two wishes
        // remain: corn, then the basket.
        Feed(yard.Units[2]);
        Skip(300);
        Feed(yard.Units[1]);
        var bubble = yard.GetViewComponentInChildren<AnimalBubble>();
        bubble.ShowsReady = true;
        foreach (var (animal, icon) in new[] { (yard.Units[0], "corn"), (yard.Units[2], "basket") })
        {
            // Polls for up to 15 seconds, 60 times 0.25, as the moment of the bubble is not fixed.
            for (var i = 0; i < 60 && !bubble.BubbleVisible; i++)
                Play.Wait(0.25f);
            Play.Wait(0.4f);
            Play.Look("wish-" + icon);
            var root = bubble.Transform.Find("Root");
            Assert.Equal(AssetStore.Load<Sprite>("items/" + icon), root.Find("Body/Icon").SceneObject.Get<SpritePainter>().Sprite);
            Assert.InRange(Vector3.Distance(root.Position, animal.BubbleNode.Transform.Position), 0, 0.01f);
            // Meets either wish: the ready hen gives her egg, and where nothing could be claimed
            // the hen is fed.
            if (!animal.jobs.ClaimDropAll(true))
                Feed(animal);
            Play.Wait(0.3f);
            Assert.Equal(0, root.Find("Body").LocalScale.X, 2);
            Play.Wait(3);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_yard_can_show_one_bubble_while_any_of_its_animals_is_ready()
    {
        var yard = Yard(animals: 2);
        yard.ViewGameObject.Add<YardBubbleCreator>().Init(yard, yard.EntityData);
        int Bubbles() => yard.BubbleNode.GroupFind(FactoryBubbleCreator.DropGroupName) is var group && group != null ? group.Count : 0;
        Assert.Equal(0, Bubbles());
        yard.Units.ForEach(Feed);
        yard.Units.ForEach(static hen => hen.jobs.DoCurrentJob());
        Play.Wait(0.5f);
        Assert.Equal(1, Bubbles());
        // left is both the hen to empty and the number of bubbles expected after it: without hen
        // 1's egg, hen 0 keeps the one bubble up; after hen 0 none is left.
        foreach (var left in (int[])[1, 0])
        {
            yard.Units[left].jobs.ClaimDrop(false);
            Play.Wait(0.5f);
            Assert.Equal(left, Bubbles());
        }
    }
}
