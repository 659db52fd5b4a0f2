/*
 * Drives the trays and timers of fields, workshops and houses by simulated taps, drags and
 * strokes, and checks what they show and what they do to jobs, goods and gems. A test opens a
 * game, places producers, taps one to open its window, and then works on cells found by CellOf and
 * map places found by PlaceOf. TwelveFields clears the map first, so its users know which field
 * lies where. Skip lets job time pass, whereas Play.Wait lets windows and movements settle, so the
 * two cannot stand in for each other.
 */
using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class ProductionWindowTests
{
    /// <summary>Three rows of four fields on open grass, row by row.</summary>
    static List<EntityFarm> TwelveFields()
    {
        // Walks a copy, so that destroying entities cannot disturb the loop.
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            entity.Destroy();
        var fields = new List<EntityFarm>();
        // The index runs along x first. Field 5 has column 1 and row 1 and so stands at (-9, 0,
        // 9).
        for (var i = 0; i < 12; i++)
            fields.Add((EntityFarm)EntityBase.Create(Valley.Type("field"), new(-11 + i % 4 * 2, 0, 7 + i / 4 * 2)));
        Play.Wait(0.3f);
        return fields;
    }

    /// <summary>
    /// Inactive cells come in parentheses, so "carrot (hay)" means that carrot can be used and hay
    /// is only previewed. A tray must be open, because CurrentFeedWindow is read without a null
    /// check.
    /// </summary>
    static string Cells() => string.Join(' ', UIFeedBase.CurrentFeedWindow.SceneObject.GetAllBelow<DragItemPrefab>()
        .ConvertAll(cell => cell.Active ? $"{cell.Entry}" : $"({cell.Entry})"));

    static string Shown(string path) => Play.WaitFor(path).Get<Text>().text;

    [PlayTest(WithGameContent = true)]
    public void One_quick_stroke_sows_twelve_fields_and_another_harvests_them()
    {
        Open(level: 3);
        var fields = TwelveFields();
        // Only the ends of the rows are named: the stroke runs 0 to 3, back from 7 to 4, and then
        // 8 to 11. The fields between are crossed on the way and must be sown too, which at three
        // corn each gives 36 in the harvest.
        EntityBase[] zigzag = [fields[0], fields[3], fields[7], fields[4], fields[8], fields[11]];

        Valley.Tap(fields[0]);
        Play.Look("seeds");
        Stroke("corn", zigzag);
        Play.Look("sown");
        Assert.All(fields, field => Assert.Equal(Good("corn"), field.jobs.GetCurrentJob()?.AsItem));
        Assert.Contains(SoundOutput.Playing, source => source.Clip.ObjectName.StartsWith("sow"));
        Assert.Null(UIFeedBase.CurrentFeedWindow);

        Skip(120);
        Play.Wait(1);
        Valley.Tap(fields[0]);
        Play.Look("basket");
        Stroke(null, zigzag);
        Play.Frames(4);
        Play.Look("harvested");
        Assert.Equal(36, Owned("corn"));
        Assert.Null(UIFeedBase.CurrentFeedWindow);
    }

    [PlayTest(WithGameContent = true)]
    public void A_drag_also_sows_the_fields_before_the_tapped_one_and_then_moves_on_to_the_next()
    {
        Open();
        var fields = TwelveFields();
        Valley.Tap(fields[5]);

        // The stroke reaches field 9 before the tapped field 5, so sowing must not wait until the
        // tapped one is touched. Other fields are still empty, which is why the tray stays open
        // for one of them.
        Stroke("wheat", fields[9], fields[5]);

        Assert.True(fields[9].IsWorking() && fields[5].IsWorking());
        Assert.True(UIFeedBase.CurrentFeedWindow.target is EntityProducer next && !next.IsWorking());
        Assert.Equal("wheat", Cells());
    }

    [PlayTest(WithGameContent = true)]
    public void A_drag_also_sows_the_field_that_the_seeds_hid()
    {
        Open(7);
        var fields = TwelveFields();
        Valley.Tap(fields[5]);
        var middle = Play.PlaceOf("Pin/Tray/Back");
        // Finds the field whose place on the screen is nearest to the middle of the tray. The
        // check below makes sure that it is not the tapped one, as the test would then prove
        // nothing.
        var hidden = System.Linq.Enumerable.MinBy(fields, field => Vector2.Distance(middle, PlaceOf(field)));
        Assert.NotSame(fields[5], hidden);

        Stroke("wheat", hidden, fields[5]);

        Assert.True(hidden.IsWorking());
    }

    [PlayTest(WithGameContent = true)]
    public void After_a_stroke_the_view_stays_also_when_the_next_ripe_field_is_at_its_edge()
    {
        Open(level: 3);
        var fields = TwelveFields();
        // The second ripe field stands six units away on both axes. Only it and fields[0] carry a
        // product, so after the stroke it is the one candidate for a move of the view.
        var next = (EntityFarm)EntityBase.Create(Valley.Type("field"), fields[0].Position + new Vector3(-6, 0, 6));
        foreach (var field in (EntityFarm[])[fields[0], next])
            field.jobs.SetDrop(Products(("wheat", 3)));
        Valley.Tap(fields[0]);
        var place = PlaceOf(fields[0]);

        Stroke(null, fields[0]);
        Play.Wait(0.5f);

        // Compares the exact screen place, so even a slight shift of the camera fails the test.
        Assert.Equal(place, PlaceOf(fields[0]));
        Assert.Null(UIFeedBase.CurrentFeedWindow);
    }

    [PlayTest(WithGameContent = true)]
    public void The_basket_reaps_at_once_what_its_own_card_hides()
    {
        Open();
        var fields = TwelveFields();
        fields.ForEach(field => field.jobs.SetDrop(Products(("wheat", 3))));
        Valley.Tap(fields[5]);
        var basket = CellOf(null);
        var hidden = System.Linq.Enumerable.MinBy(fields, field => Vector2.Distance(basket, PlaceOf(field)));
        Assert.NotSame(fields[5], hidden);

        // The drag is only 45 pixels long and starts on the basket itself, so the field under the
        // card has to be reaped without a longer stroke towards it.
        Play.Drag(basket, basket - new Vector2(0, 45));

        Assert.False(hidden.IsReady());
    }

    [PlayTest(WithGameContent = true)]
    public void A_stroke_that_reaps_another_field_also_reaps_the_tapped_one()
    {
        Open();
        var fields = TwelveFields();
        fields.ForEach(field => field.jobs.SetDrop(Products(("wheat", 3))));
        Valley.Tap(fields[5]);

        // The path touches fields 8 and 9 but not the tapped field 5, which must be reaped all the
        // same. FindAll keeps the order of the list, hence 5, 8, 9 below.
        Stroke(null, fields[8], fields[9]);

        Assert.Equal([fields[5], fields[8], fields[9]], fields.FindAll(field => !field.IsReady()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_barn_that_fills_in_the_middle_of_a_stroke_leaves_the_rest_standing()
    {
        Open();
        var fields = TwelveFields();
        fields.ForEach(field => field.jobs.SetDrop(Products(("wheat", 3))));
        FillBarn(roomLeft: 7);
        var offers = 0;
        PlayerItems.Storage.OnUpgradeRequested += _ => offers++;
        Valley.Tap(fields[0]);

        Stroke(null, fields[0], fields[3], fields[11]);

        // Room for seven takes two harvests of three, which makes six wheat. The third does not
        // fit into the one place left, so ten fields stay ripe, and the rest of the stroke must
        // not repeat the upgrade offer.
        Assert.Equal((6, 10, 1), (Owned("wheat"), fields.FindAll(field => field.IsReady()).Count, offers));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void Fields_that_lack_their_ingredients_are_paid_for_together_when_the_drag_ends(bool isOneSownMeanwhile, int hayLeft)
    {
        Open();
        var fields = TwelveFields();
        Valley.Create("scarecrow");
        // Sowing now costs two hay per field. With three hay the first field is sown and one is
        // left, so the other two need four together and lack three, which is the single request
        // expected below.
        fields.ForEach(field => field.jobs.RecipeList[0].Components.Add(new Item(Good("hay"), 2)));
        Give("hay", 3);
        var (missing, buy) = ("", (Action)null);
        Payment.OnConfirmationRequested += (items, accept, _, _, _) => (missing, buy) = (string.Join(' ', items), accept);
        Valley.Tap(fields[0]);

        Stroke("wheat", fields[0], fields[2]);
        Assert.Equal(("hay x3", 1), (missing, fields.FindAll(field => field.IsWorking()).Count));
        // If field 1 gets another job before the purchase, its share is not used: three bought and
        // one left make four hay, field 2 takes two, and two remain. Otherwise both fields use up
        // the four.
        if (isOneSownMeanwhile)
            fields[1].jobs.AddJob(600);
        buy();

        Assert.Equal(fields[..3], fields.FindAll(field => field.IsWorking()));
        // The scarecrow hurries both alike.
        Assert.Equal(fields[0].jobs.GetCurrentJob().Length, fields[2].jobs.GetCurrentJob().Length);
        Assert.Equal(hayLeft, Owned("hay"));
    }

    [PlayTest(WithGameContent = true)]
    public void Recipes_come_in_pages_with_one_preview_and_the_page_is_remembered()
    {
        Open();
        var field = TwelveFields()[0];
        // Another crop would move the rest.
        string[] crops = ["wheat", "corn", "carrot", "hay", "strawberry", "potato", "sunflower", "flax"];
        field.jobs.RecipeList.RemoveAll(recipe => Array.IndexOf(crops, recipe.Item.Name) < 0);
        // Level 4 shows hay as a preview in parentheses, while at level 12 five usable recipes
        // fill the first page and push the others, with their preview, to the second.
        foreach (var (level, cells) in (ValueTuple<int, string>[])[(3, "wheat corn"), (4, "wheat corn carrot (hay)"), (12, "wheat corn carrot hay strawberry")])
        {
            Player.Current.level = level;
            GUIManager.Instance.CloseAllWindows(true);
            EntityGUIManager.OpenEntityInterface(field);
            Assert.Equal(cells, Cells());
        }

        Valley.Show(field);
        Play.Tap("Pages/Next");
        Play.Wait(0.4f);
        Play.Look("second page");
        GUIManager.Instance.CloseAllWindows(true);
        EntityGUIManager.OpenEntityInterface(field);
        Assert.Equal("potato sunflower (flax)", Cells());

        // Whoever was led here for something sees it at once.
        GUIManager.Instance.CloseAllWindows(true);
        ItemSources.ShowNow(Good("corn"));
        EntityGUIManager.OpenEntityInterface(field);
        Assert.Equal("wheat corn carrot hay strawberry", Cells());

        // The remembered page no longer exists.
        UIFeedBase.CurrentFeedWindow.NextPage();
        // Level 3 leaves two recipes, too few for a second page, so the refresh has to fall back
        // to the first page instead of showing an empty one.
        Player.Current.level = 3;
        UIFeedBase.CurrentFeedWindow.UpdateUI();
        Assert.Equal("wheat corn", Cells());
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("tap")]
    [InlineData("scroll")]
    [InlineData("reload")]
    [InlineData("close in a drag")]
    public void The_tray_goes_and_leaves_nothing_behind(string how)
    {
        Open();
        var fields = TwelveFields();
        Valley.Tap(fields[0]);
        var grass = PlaceOf(fields[0]) - new Vector2(0, 200);

        if (how == "tap")
            Play.Tap(grass);
        else if (how == "scroll")
            Play.Drag(grass, grass + new Vector2(100, 0));
        else if (how == "reload")
            Valley.Reload();
        else
        {
            // Field 0 is sown while the tray is open. The windows then close with the pointer
            // still down, so moving on to field 3 must sow nothing more.
            Play.Press(CellOf("wheat"));
            Play.MoveTo(PlaceOf(fields[0]));
            GUIManager.Instance.CloseAllWindows(false);
            Play.MoveTo(PlaceOf(fields[3]));
            Play.Release();
            Assert.Equal([fields[0]], fields.FindAll(field => field.IsWorking()));
        }

        Assert.Empty(WindowBase.Opened);
        Assert.False(Play.Shows("Mover"));
        Play.Wait(1);
        // Looks the field up anew, because the list from the start may be out of date after the
        // reload. The tap shows that the tray can still be opened after each way of closing it.
        Valley.Tap(Valley.All("field")[5]);
        Assert.Equal("wheat", Cells());
    }

    [PlayTest(WithGameContent = true)]
    public void The_recipes_of_a_workshop_at_the_lower_edge_stand_above_its_queue()
    {
        Open(level: 3);
        var bakery = Build("bakery");
        // Aiming the camera beyond the bakery puts it low on the screen, where the queue would
        // otherwise cover it or the tray.
        GameCamera.Instance.ShowInstant(bakery.Position + new Vector3(5, 0, 5));
        Play.Frames(2);
        Play.Tap(World.OnScreen(bakery.Position + Vector3.UnitY));
        Play.Wait(1.5f);
        Play.Look("low workshop");
        Assert.True(Bottom("Pin/Tray") >= Top("Queue") && World.OnScreen(bakery.Position).Y > Top("Queue"));

        static float Bottom(string path) => Corner(path, static rect => rect.Min);
        static float Top(string path) => Corner(path, static rect => rect.Max);
        // Turns a corner of the element's own rectangle into a screen height, so that elements
        // with different parents can be compared. Y grows upwards here: Min gives the lower edge
        // and Max the upper one.
        static float Corner(string path, Func<Rect, Vector2> corner)
        {
            var piece = (RectTransform)Play.WaitFor(path).Transform;
            return GUIManager.PositionConvert(piece.ToWorld(new Vector3(corner(piece.Rect), 0)), CoordSpace.UISpace, CoordSpace.ScreenSpace).Y;
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_timer_of_a_house_at_the_upper_edge_does_not_move_the_map()
    {
        Open(level: 3);
        var cottage = Build("cottage");
        // Aiming in front of the cottage puts it high on the screen, where its timer has little
        // room. The equal places below show that the map did not move to make some.
        GameCamera.Instance.ShowInstant(cottage.Position - new Vector3(2, 0, 2));
        Play.Frames(2);
        var before = World.OnScreen(cottage.Position);
        Play.Tap(World.OnScreen(cottage.Position + Vector3.UnitY));
        Play.Wait(1.5f);
        Play.Look("high timer");
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        Assert.Equal(before, World.OnScreen(cottage.Position));
    }

    [PlayTest(WithGameContent = true)]
    public void The_tray_is_never_seen_in_another_place_than_over_its_workshop()
    {
        Open(level: 3);
        EntityBase[] workshops = [Build("bakery", new(-3, 0, -9)), Build("bakery", new(-8, 0, -1))];
        GameCamera.Instance.ShowInstant((workshops[0].Position + workshops[1].Position) / 2);
        Play.Frames(2);
        Play.Tap(World.OnScreen(workshops[0].Position + Vector3.UnitY));
        Play.Wait(1);
        Play.Press(Key.Escape);
        Play.Wait(1);
        var spot = World.OnScreen(workshops[1].Position + Vector3.UnitY);
        // The press and release are simulated frame by frame, so that the frames right after the
        // release can be watched one by one.
        Pointer.Simulate(spot, true);
        Play.Frames(1);
        Pointer.Simulate(spot, false);
        var places = new HashSet<int>();
        for (var frame = 0; frame < 10; frame++)
        {
            Play.Frames(1);
            if (UIFeedBase.CurrentFeedWindow is var window && window != null && window.SceneObject.GetBelow<PinnedToEntity>().Transform is { LocalScale.X: > 0 } pin)
                places.Add((int)pin.LocalPosition.X);
        }
        // Exactly one horizontal place may be seen in the ten frames. Two would mean that the tray
        // was first drawn elsewhere, perhaps over the other bakery, and none that it never
        // appeared; frames in which its scale is zero are not counted.
        Assert.Single(places);
    }

    [PlayTest(WithGameContent = true)]
    public void A_workshop_queues_recipes_sells_a_slot_and_a_speed_up_and_hands_out_its_goods()
    {
        Open(level: 3);
        var bakery = Build("bakery");
        Give("flour", 9);
        Give("gem", 1);
        Valley.Tap(bakery);
        Play.Look("idle");

        for (var i = 0; i < 4; i++)
            Play.Drag(CellOf("bread"), PlaceOf(bakery));
        // Four drags meet three slots, so the fourth starts nothing and takes no flour: nine less
        // three times two leaves three.
        Assert.Equal((3, 3), (bakery.jobs.jobs.Count, Owned("flour")));
        Play.Look("full");

        Play.Tap("Slots/slot/Buy");
        Play.Wait(0.4f);
        Play.Look("one more slot");
        // The slot is not paid for before the answer. After Yes it costs ten of the eleven gems,
        // and the fourth bread brings the flour from three to one.
        Assert.Equal(11, Owned("gem"));
        Play.Tap("Yes");
        Play.Drag(CellOf("bread"), PlaceOf(bakery));
        Assert.Equal((4, 1), (bakery.jobs.jobs.Count, Owned("gem")));

        // The first bread has about 50 of its 90 seconds left, for which one gem is asked, the
        // last one owned.
        Skip(40);
        Assert.Equal("1", Shown("Queue/Job/SpeedUp/Price"));
        Play.Tap("Queue/Job/SpeedUp");
        Play.Wait(0.5f);
        Play.Look("one ready");
        Assert.Equal((0, "bread x1"), (Owned("gem"), Waiting(bakery.jobs)));
        Play.Tap("Claim");
        Assert.Equal((1, "1"), (Owned("bread"), UIFeedBase.GetItemObject(Good("bread"), false).Get<DragItemPrefab>().Text.text));

        // The three remaining breads need 270 seconds, so all are ready. The tap then collects
        // them at once instead of opening the tray.
        Skip(300);
        Valley.Tap(bakery);
        Assert.Equal(4, Owned("bread"));
        Assert.Null(UIFeedBase.CurrentFeedWindow);
    }

    [PlayTest(WithGameContent = true)]
    public void One_tap_takes_all_products_and_only_then_a_slot_is_for_sale_in_their_place()
    {
        Open(level: 3);
        var bakery = Build("bakery");
        Give("flour", 2);
        Valley.Tap(bakery);
        Play.Drag(CellOf("bread"), PlaceOf(bakery));
        // Three waiting products join the running job. While they wait no slot is offered, and
        // after the claim the offer comes only between the two looks, about 1.5 and 2.5 seconds
        // later.
        bakery.jobs.SetDrop(Products(("bread", 1), ("bread", 1), ("bread", 1)));
        Play.Wait(0.7f);
        Assert.False(Play.Shows("Slots/slot/Buy"));
        Play.Tap("Claim");
        Play.Wait(1.5f);
        Assert.Equal((3, false), (Farm.Owned("bread"), Play.Shows("Slots/slot/Buy")));
        Play.Wait(1);
        Assert.True(Play.Shows("Slots/slot/Buy"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_good_in_the_hand_says_how_long_it_takes()
    {
        Open(level: 4);
        Give("flour", 2);
        var bakery = Build("bakery");
        Valley.Tap(bakery);

        Play.Press(CellOf("bread"));
        Play.MoveTo(PlaceOf(bakery));
        Play.Look("in the hand");
        // The 90 seconds of bread, written out as text beside the dragged good; the label has to
        // vanish on release.
        Assert.Equal("1 min 30 s", Shown("Mover/Time"));
        Play.Release();

        Assert.False(Play.Shows("Mover/Time"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_recipe_tells_when_the_last_flour_for_it_is_used()
    {
        Open(level: 4);
        var bakery = Build("bakery");
        Give("flour", 2);
        Valley.Tap(bakery);
        // The cell is kept from before the drag, so the second check also shows that the same cell
        // is updated in place. Two flour are enough for exactly one bread.
        var cell = UIFeedBase.GetItemObject(Good("bread"), false).Get<DragItemPrefab>();
        Assert.Equal(DragItemPrefab.ItemMode.Enough, cell.Mode);

        Play.Drag(CellOf("bread"), PlaceOf(bakery));

        Assert.Equal(DragItemPrefab.ItemMode.NotEnough, cell.Mode);
    }

    [PlayTest(WithGameContent = true)]
    public void Reading_a_recipe_starts_nothing_and_its_hint_goes_with_the_window()
    {
        Open(level: 4);
        var bakery = Build("bakery");
        Give("flour", 2);
        Valley.Tap(bakery);

        Play.Tap(CellOf("bread"));
        Play.Wait(0.5f);
        Assert.False(bakery.IsWorking());
        Play.Drag(CellOf("bread"), PlaceOf(bakery));
        Assert.True(bakery.IsWorking());

        // The hint is opened again and the tray closed right after it, so a hint that outlived its
        // window would be found among the opened ones.
        Play.Tap(CellOf("bread"));
        UIFeedBase.CurrentFeedWindow.Close();
        Play.Wait(0.5f);
        Assert.Empty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_double_tap_on_its_price_pays_for_one_product()
    {
        Open(level: 4);
        var bakery = Build("bakery");
        for (var i = 0; i < 2; i++)
            bakery.jobs.AddJob(Good("bread"));
        Valley.Tap(bakery);
        Play.Wait(1);
        var price = double.Parse(Shown("Job/SpeedUp/Price"));

        // The place is taken once for both taps, as the button may move or vanish after the first.
        // The second tap must neither pay for the other bread nor open a dialog.
        var place = Play.PlaceOf("Job/SpeedUp");
        Play.Tap(place);
        Play.Tap(place);
        Play.Wait(0.5f);
        Assert.Equal((10 - price, false), (Owned("gem"), GUIManager.IsWindowOpened<UIDialog>()));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("field", "Mass/Video", true)]
    [InlineData("field", "Mass/Video", false)]
    [InlineData("bakery", "Job/Video", true)]
    [InlineData("bakery", "Job/Video", false)]
    public void A_video_finishes_a_job_only_when_it_is_watched_to_its_end(string type, string button, bool watches)
    {
        Open(level: 4);
        var producer = Build(type);
        producer.jobs.AddJob(3600, producer.jobs.RecipeList[0].Item.id, 1);
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("speedup"), 30);
        Valley.Tap(producer);

        Play.Tap(button);
        // Six seconds let the video run to its end and offer Finish, while after one second there
        // is only Skip. In both cases the ten gems stay, as the video is the price.
        Play.Wait(watches ? 6 : 1);
        Play.Tap(watches ? "Finish" : "Skip");
        Play.Wait(1);

        Assert.Equal((watches, 10), (producer.IsReady(), Owned("gem")));
    }

    [PlayTest(WithGameContent = true)]
    public void Gems_in_the_place_of_a_video_are_asked_for_first()
    {
        Open(level: 4);
        var fields = TwelveFields();
        Grow();
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("speedup"), 30);
        Valley.Tap(fields[0]);
        Play.Tap("Mass/Video");
        Play.Wait(6);
        Play.Tap("Finish");
        Play.Wait(1);

        Grow();
        // Using up the remaining videos makes the tray offer gems where the video was. A player
        // used to tapping there could pay by accident, so the dialog must open while the ten gems
        // are still untouched.
        while (AdsVantor.GetLeftCount("speedup") > 0)
            AdsVantor.DecLeftCount("speedup");
        Valley.Tap(fields[0]);
        Play.Wait(2);
        Play.Tap("Mass/Pay");
        Play.Wait(0.5f);
        Play.Look("asked");
        Assert.Equal((true, 10), (GUIManager.IsWindowOpened<UIDialog>(), Owned("gem")));

        void Grow() => fields.ForEach(static field =>
        {
            field.jobs.ClearDrop();
            field.jobs.AddJob(Good("wheat"));
        });
    }

    [PlayTest(WithGameContent = true)]
    public void A_workshop_above_the_level_of_the_player_says_so_and_stays_shut()
    {
        Open();
        // The dairy needs level 6, so the tap shows a message with that level and opens no tray.
        Valley.Tap(Build("dairy"));

        Assert.Null(UIFeedBase.CurrentFeedWindow);
        Assert.True(Play.Shows(Language.Get("Level_needed_for", "6", "dairy".Localize())));
    }

    [PlayTest(WithGameContent = true)]
    public void Hurrying_all_fields_takes_the_price_that_it_shows()
    {
        Open();
        var fields = TwelveFields();
        fields.ForEach(field => field.jobs.AddJob(Good("strawberry")));
        // Together with the ten starting gems this makes 100. Twelve fields grow, but the badge
        // counts seven, so the price of 16 covers those seven and leaves the other five growing.
        Give("gem", 90);
        Valley.Tap(fields[0]);
        Play.Look("timer");
        Assert.Equal(("Strawberry", "7"), (Shown("Panel/Title"), Shown("Mass/Icon/Badge/Count")));
        var price = double.Parse(Shown("Mass/Pay/Price"));

        Play.Tap("Mass/Pay");
        Play.Wait(0.4f);
        Play.Look("hurried");

        Assert.Equal((16, 100 - price, 7), (price, Owned("gem"), fields.FindAll(field => field.IsReady()).Count));
        Assert.True(fields[0].IsReady());
    }

    [PlayTest(WithGameContent = true)]
    public void The_timer_stays_over_a_hurried_field_and_moves_on_from_one_that_ripens_by_itself()
    {
        Open(level: 3);
        var fields = TwelveFields();
        fields[0].StartJob(Good("wheat"));
        fields[1].StartJob(Good("corn"));
        fields[2].jobs.AddJob(Good("carrot"));
        Valley.Tap(fields[0]);
        var place = Play.PlaceOf("Mass/Icon");

        Play.Tap("Job/SpeedUp");
        Play.Wait(1);
        Play.Look("hurried one");
        // Hurrying the wheat cost one gem, and the badge now counts the corn and the carrot. The
        // timer stays where it was, within ten pixels, but offers no speed-up for a field that is
        // ready.
        Assert.Equal((true, 9, "2", false), (fields[0].IsReady(), Owned("gem"), Shown("Mass/Icon/Badge/Count"), Play.Shows("Job/SpeedUp")));
        Assert.InRange(Vector2.Distance(place, Play.PlaceOf("Mass/Icon")), 0, 10);

        WindowBase.GetElement<UIProgressInterface>().Open([fields[1]], true);
        Assert.Equal("Corn", Shown("Panel/Title"));

        Valley.Tap(fields[1]);
        Assert.Equal("Corn", Shown("Panel/Title"));
        // After 120 seconds the corn ripens by itself and the timer passes to the carrot. When
        // that is ripe too, nothing is left to show and the window closes.
        Skip(120);
        Assert.Equal("Carrot", Shown("Panel/Title"));
        Skip(300);

        Assert.Empty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_speed_up_without_gems_asks_for_the_bank_and_changes_nothing()
    {
        Open();
        var cottage = Valley.Find<EntityHouse>("cottage");
        // One of the ten gems stays, less than the speed-up costs. The request for the bank must
        // leave that gem and the unfinished job alone.
        PlayerItems.Current.RemoveItem(Good("gem"), 9, null);
        var wanted = new List<int>();
        Payment.OnBankWindowRequested += wanted.Add;
        Valley.Tap(cottage);
        Play.Look("cottage");

        Play.Tap("Job/SpeedUp");

        Assert.Equal([Item.GemID], wanted);
        Assert.Equal((1, false), (Owned("gem"), cottage.IsReady()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_plain_timer_leaves_the_speed_up_to_its_caller_and_closes_when_its_time_is_over()
    {
        Open();
        var speedUps = 0;
        // An end that already lies in the past opens no window at all.
        GUIController.ShowProgress(null, Clocks.time - 1, 60, "Too late", null, null, null);
        Assert.Empty(WindowBase.Opened);

        // A price of zero is shown as Free, and the tap only calls the given action: the count
        // rises to one and the gems stay at ten.
        GUIController.ShowProgress(null, Clocks.time + 30, 60, "Lesson", () => speedUps++, () => 0, null);
        Assert.Equal("Free", Shown("Job/SpeedUp/Price"));
        Play.Tap("Job/SpeedUp");
        Assert.Equal((1, 10), (speedUps, Owned("gem")));

        // Without an action there is no speed-up button. Two seconds remain, so after 3.5 the
        // window has closed by itself.
        GUIController.ShowProgress(null, Clocks.time + 2, 60, "Truck", null, null, null);
        Assert.Equal((true, false), (Play.Shows("Truck"), Play.Shows("Job/SpeedUp")));
        Play.Wait(3.5f);
        Assert.Empty(WindowBase.Opened);
    }
}
