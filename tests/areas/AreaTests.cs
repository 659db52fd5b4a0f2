/*
 * Checks the life of a piece of land: locked, paid for, waiting for its timer, ready for a tap,
 * and open. Most tests open the valley at a fixed time with a given player level, change areas
 * through Land or by tapping, and read the result from the areas, the player's items and the
 * screen. Others replace the rules for price and time, load damaged saves, or follow what depends
 * on areas, such as decorations, the highlight and a quest. Open has to come first, because Land
 * and Items refer to the running game.
 */
namespace Cloverfold.Tests;

public class AreaTests
{
    /// <summary>
    /// Indices for AreaManager.GetArea. Index 0 has no name here; it is the land that is open even
    /// when a save names none.
    /// </summary>
    const int BrookMeadow = 1, OldOrchard = 2, CowLea = 3, MarketLane = 5, StonyBank = 6, FairGround = 14;

    static PlayerItems Items => PlayerItems.Current;

    [PlayTest(WithGameContent = true)]
    public void Land_that_is_paid_step_by_step_gives_the_reward_that_was_promised()
    {
        Open(level: 3);
        var steps = new SceneObject("Rules").Add<AreaInfoByOrder>();
        // Each opened area moves the order one step on, so the rewards 1, 100 and 10000 show which
        // step was used.
        steps.OrderedInfo = [.. Array.ConvertAll((int[])[1, 100, 10000], static coins => new AreaInfoByOrder.UnlockInfo { Rewards = [new(Item.Coin, coins)] })];
        AreaManager.Controller = steps;
        // The land's own reward and price are emptied so that the rules set above decide the
        // reward, and so that DoUnlock succeeds at once without payment or timer.
        StoredFields.FromJson("""{"reward":[],"price":[]}""", Land(BrookMeadow));
        // The promise is read before the unlocking. If the reward were worked out after the land
        // had opened, the next step would apply and 100 coins would arrive instead of 1.
        var (promised, coins) = (Land(BrookMeadow).Reward[0].Count, Items.ItemCount("coin"));
        Assert.True(Land(BrookMeadow).DoUnlock());
        Assert.Equal((1, coins + 1), (promised, Items.ItemCount("coin")));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("waits")]
    [InlineData("closes the game")]
    [InlineData("reloads")]
    [InlineData("pays gems")]
    public void Paid_land_waits_for_a_tap_and_gives_its_reward_once(string player)
    {
        Open(level: 3);
        // Adds the full price, so the payment succeeds whatever the new game starts with.
        Items.AddItems([new Item(Item.Coin, 60)]);
        var (coins, gems) = (Items.ItemCount("coin"), Items.ItemCount("gem"));
        Tap(BrookMeadow);
        // The counters would hide its clock.
        GameCamera.Instance.ShowInstant(Land(BrookMeadow).Center - new Vector3(6.5f, 0, 6.5f));
        // The shifted camera puts the land near the edge of the view. After the payment its height
        // must lie between 0.2 and 0.71, which shows that the camera has moved to it.
        Assert.InRange(HeightOf(BrookMeadow), 0.8f, 1);
        Play.Tap("expand_territory_pay".Localize());
        // The closing window still shows what the player could pay.
        Assert.True(Play.Shows($"{coins}/60"));
        Play.Wait(0.6f);
        Assert.Equal(coins - 60, Items.ItemCount("coin"));
        Play.Wait(0.6f);
        Assert.InRange(HeightOf(BrookMeadow), 0.2f, 0.71f);
        // While the timer runs, a further unlock must be refused, and a single progress animation
        // may stand on the land.
        Assert.False(Land(BrookMeadow).DoUnlock());
        Assert.Single(Land(BrookMeadow).SceneObject.GetAllBelow<ZoneProgressAnimation>());

        if (player == "pays gems")
        {
            // The gardener may stand in the middle of the land.
            Play.Tap(World.OnScreen(Bubbles.GetBubbleNode(Land(BrookMeadow).Transform).SceneObject.GetBelow<HitShape>().Bounds.Center));
            Play.Wait(0.6f);
            // Speeding up costs one gem, which the last assertion of this test subtracts for this
            // player alone.
            Play.Tap("Job/SpeedUp");
            Play.Wait(0.6f);
        }
        else if (player == "waits")
            Play.Wait(11);
        else
            FrameTime.UtcNow += TimeSpan.FromHours(1);
        // For these two players the clock has already moved on by an hour, so the valley comes
        // back with the timer over and must show the land as ready, not as running.
        if (player == "closes the game")
            Valley.Reopen();
        if (player == "reloads")
            Valley.Reload();
        Play.Frames(2);
        // The end of the timer does not open the land. The progress animation gives way to the
        // area icon, and the next tap opens it.
        Assert.False(Land(BrookMeadow).Unlocked);
        Assert.Empty(Land(BrookMeadow).SceneObject.GetAllBelow<ZoneProgressAnimation>());
        Assert.Contains(Land(BrookMeadow).SceneObject.GetAllBelow<SpritePainter>(), picture => picture.Sprite == Icons.area.GetSprite());

        Tap(BrookMeadow);
        Assert.True(Land(BrookMeadow).Unlocked);
        // Reopening and tapping once more would expose a reward that is given twice: the corn must
        // still be 4.
        Valley.Reopen();
        Tap(BrookMeadow);
        Assert.Equal([0, BrookMeadow], OpenIndices());
        Assert.Equal((4, coins - 60, gems - (player == "pays gems" ? 1 : 0)), (Items.ItemCount("corn"), Items.ItemCount("coin"), Items.ItemCount("gem")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_land_that_cannot_be_opened_tells_what_is_missing()
    {
        Open(level: 4);
        Tap(CowLea);
        Assert.True(Play.Shows(Language.Get("Level_needed_for", "5", Land(CowLea).ObjectName.Localize())));
        // The chosen land is highlighted through the mesh of the selection, and dragging the map
        // has to clear it.
        Assert.NotNull(AreaSelection.instance.Filter.Mesh);
        Play.Drag(new Vector2(600, 300), new Vector2(800, 300));
        Assert.Null(AreaSelection.instance.Filter.Mesh);

        // With the level reached, the next obstacle shows: a neighbour must be opened first. The
        // highlight and the camera then go to Old Orchard instead of the tapped land.
        Player.Current.level = 5;
        Tap(CowLea);
        Play.Wait(1);
        Assert.True(Play.Shows("NeighboursFirst".Localize()));
        Assert.Equal("old-orchard_mesh", AreaSelection.instance.Filter.Mesh.ObjectName);
        Assert.True(Land(OldOrchard).IsInside(GameCamera.Instance.GetPosition()));
    }

    [PlayTest(WithGameContent = true)]
    public void Beside_an_open_panel_a_tap_on_the_sign_offers_the_land_and_one_on_its_ground_only_closes_the_panel()
    {
        Open(level: 3);
        var sign = Land(BrookMeadow).SceneObject.GetBelow<AreaSign>().SceneObject.GetBelow<SpritePainter>();
        // The first spot lies on the ground 2 units from the centre along both axes, the second on
        // the sign. The panel must close in both rounds, but the offer may appear in the second
        // alone.
        foreach (var (spot, isOffered) in (ValueTuple<Vector3, bool>[])[(Land(BrookMeadow).Center + new Vector3(2, 0, 2), false), (sign.Bounds.Center, true)])
        {
            GameCamera.Instance.ShowInstant(Land(BrookMeadow).Center);
            EntityGUIManager.OpenEntityInterface(Valley.Find("field"));
            Play.Wait(1);
            Play.Tap(World.OnScreen(spot));
            Play.Wait(0.6f);
            Assert.Equal((isOffered, false), (Play.Shows("expand_territory_pay".Localize()), UIFeedBase.CurrentFeedWindow != null));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Locked_land_is_dim_and_fenced_and_takes_no_buildings_or_taps_until_it_opens()
    {
        Open(level: 1);
        // The bed is created before the profile is saved, so that it can be found again once that
        // profile is loaded.
        var bed = Valley.Create("flower-bed").GetViewComponent<MapObject>();
        var lockedProfile = Saved();
        Assert.Equal((false, false, 0f, AreaShadow.ColorShadow, true), State());
        // A free place elsewhere accepts the bed, so the refusal inside State comes from the
        // locked land and not from the bed.
        Assert.True(Map.CheckFreeSpace(bed, new Vector3(-5.5f, 0, 7.5f)));
        // Something dragged over locked land keeps its full colour, although what stands there is
        // shaded.
        var bought = ShoppingController.CreateDraggable(Valley.Type("dairy"), true, Land(MarketLane).Center, true, null);
        Assert.Equal(Color.White, bought.ViewGameObject.GetAllBelow<SpritePainter>()[0].Color);
        Map.Instance.DragCancel(true);

        Land(MarketLane).ForceUnlock();
        Play.Wait(3);
        Assert.Equal((true, true, 1f, Color.White, false), State());

        // Loads the earlier profile into the running game, so everything that the opening changed
        // has to be turned back.
        Player.Current.Load(lockedProfile);
        Play.Wait(3);
        // State reads this captured variable, so it must point to the bed of the loaded profile
        // before State is called again.
        bed = Valley.Find("flower-bed").GetViewComponent<MapObject>();
        Assert.Equal((false, false, 0f, AreaShadow.ColorShadow, true), State());

        (bool CanBuild, bool CanTap, float Light, Color Ruin, bool IsFenced) State()
        {
            // The five values cover building, tapping, ground light, the colour of a standing ruin
            // and the fence. A fence that is missing or inactive counts as no fence.
            var stall = Valley.Find("market-stall");
            return (Map.CheckFreeSpace(bed, new Vector3(-0.5f, 0, -0.5f)), stall.GetViewComponent<MapObject>().IsClickable, Ground.Instance.Sunlight[-1, -12],
                stall.ViewGameObject.GetAllBelow<SpritePainter>()[0].Color, Play.Find("home-yard to market-lane") is var fence && fence != null && fence.ActiveSelf);
        }
    }

    /// <summary>
    /// In the first case the entries without a usable index open nothing, yet they are written back
    /// as they came. In the second, the unreadable time "soon" becomes 1, so Brook Meadow has a
    /// timer but is not open. In the third, 40 matches no index but the owner index of two areas;
    /// both open and are saved under their own indices 3 and 5, while the entry for 0 disappears.
    /// An empty save yields null.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("""{"o":[{"i":2},{"t":5},{"i":-1},7,{"i":"x"},{"i":99}]}""", new[] { 0, OldOrchard }, """{"o":[{"i":2},{"t":5},{"i":-1},7,{"i":"x"},{"i":99}]}""")]
    [InlineData("""{"o":[{"i":1,"t":"soon"},{"i":2}]}""", new[] { 0, OldOrchard }, """{"o":[{"i":1,"t":1,"tc":0},{"i":2}]}""")]
    [InlineData("""{"o":[{"i":0,"t":9999999999,"tc":5},{"i":40}]}""", new[] { 0, CowLea, MarketLane }, """{"o":[{"i":3},{"i":5}]}""")]
    [InlineData("{}", new[] { 0 }, null)]
    public void A_damaged_or_older_save_opens_only_the_land_that_it_names(string saved, int[] open, string savedAgain)
    {
        Open(level: 1);
        // Opened beforehand because loading must also close land that the save does not name; no
        // case expects index 14.
        Land(FairGround).Set(true, true);
        Land(CowLea).OwnerIndex = Land(MarketLane).OwnerIndex = 40;
        AreaSavedata.Current.DeserializeScene(JsonObject.FromJson(saved));
        Assert.Equal(open, OpenIndices());
        Assert.Equal(savedAgain, AreaSavedata.Current.SerializeScene()?.ToJson().Replace(" ", ""));
    }

    [PlayTest(WithGameContent = true)]
    public void Rules_by_order_and_by_size_count_the_land_that_is_open_or_paid_for()
    {
        Open(level: 1);
        var byOrder = new SceneObject("Rules").Add<AreaInfoByOrder>();
        byOrder.OrderedInfo = [new() { UnlockTime = 10 }, new() { UnlockTime = 20 }, new() { UnlockTime = 30, Level = 7, Price = [new(Item.Coin, 5)] }];
        var bySize = byOrder.SceneObject.Add<AreaInfoBySize>();
        bySize.areaPrice = [new(Item.Coin, "C * 1000 + T"), new(Item.Gem, "C - 3")];
        var next = Land(FairGround);
        // With no further land open or paid for, the first step applies: 10 seconds and no
        // obstacle, which is null. The 99 that is passed in does not override the rule.
        Assert.Equal((10, null), (byOrder.GetAreaUnlockTime(next, 99), byOrder.GetAreaUnlockable(next)));

        // An area that is open and still has a timer counts once.
        Land(BrookMeadow).UnlockFinishTime = 5;
        Land(BrookMeadow).Set(true, true);
        Assert.Equal(20, byOrder.GetAreaUnlockTime(next, -1));

        // A timer that still runs counts as well, so two areas are taken and the third step
        // applies, with its level 7 and its price of 5.
        Land(OldOrchard).UnlockFinishTime = Clocks.time + 100;
        Assert.Equal(Language.Get("Level_needed", ["7"]), byOrder.GetAreaUnlockable(next));
        Assert.Equal(5, Assert.Single(byOrder.GetAreaPrice(next, [])).Count);
        // Single also requires that the gem price leaves no entry. With C = 3, for example, C - 3
        // is 0, and 3288 would leave 288 for T.
        Assert.Equal(3288, Assert.Single(bySize.GetAreaPrice(next, [])).Count);
        // Passing -1 lets the rule work out the time from the size, whereas 0 is kept as it is.
        Assert.Equal((26956, 0), (bySize.GetAreaUnlockTime(next, -1), bySize.GetAreaUnlockTime(next, 0)));

        // Three areas now count but there are three steps, indexed 0 to 2, so the last step keeps
        // applying.
        Land(CowLea).Set(true, true);
        Assert.Equal(30, byOrder.GetAreaUnlockTime(next, -1));
    }

    [PlayTest(WithGameContent = true)]
    public void Decorations_follow_the_state_of_their_areas()
    {
        Open(level: 3);
        // The position in this list is the position in the texts compared below. The null among
        // the dependencies must be tolerated.
        var decorations = Array.ConvertAll([0, 1, 2, 3, 4, 5, 6, 7, -2, -4, -7], mode =>
        {
            var decoration = new SceneObject("Decoration");
            // The element is set up while its object is inactive, so it has its areas and mode
            // when it first wakes.
            decoration.SetActive(false);
            var element = decoration.Add<AreaDecorElement>();
            (element.Dependencies, element.Mode) = ([Land(BrookMeadow), null, Land(OldOrchard)], (AreaDecorElement.ShowMode)mode);
            decoration.SetActive(true);
            return decoration;
        });
        var sign = Written.Object("ModeSwitcher: { mode: 1, ModeObjects: [ {}, {} ] }\nModeSwitcherArea: { Switcher: . }").Get<ModeSwitcherArea>();
        sign.Area = Land(BrookMeadow);
        // The area was assigned after the switcher had been created; switching it off and on makes
        // it take up the new area.
        sign.Enabled = false;
        sign.Enabled = true;
        Valley.Reload();
        Assert.Equal(0, sign.Switcher.Mode);
        // One sign stands for each mode, in the order 0 to 7, -2, -4, -7. Here mode 6 is hidden,
        // and it appears once the level is 4. A negative mode shows the opposite of its positive
        // one: when Brook Meadow opens, 7 turns to '-' and -7 to '+'.
        Assert.Equal("++++++-+---", Shown());
        Player.Current.level = 4;
        Assert.Equal("++++++++---", Shown());
        Land(BrookMeadow).Set(true, true);
        Assert.Equal(("-++-++----+", 1), (Shown(), sign.Switcher.Mode));
        Land(OldOrchard).Set(true, true);
        Assert.Equal("--+----+-+-", Shown());

        string Shown() => string.Concat(Array.ConvertAll(decorations, decoration => decoration.ActiveSelf ? '+' : '-'));
    }

    [PlayTest(WithGameContent = true)]
    public void The_highlight_keeps_five_meshes_and_does_not_appear_after_it_was_hidden()
    {
        Open(level: 1);
        var first = Highlight(1);
        Highlight(2);
        Assert.Same(first, Highlight(1));
        // The areas shown are 1, 2, 1, 3, 4, 5, 6. The sixth different mesh pushes out that of
        // area 1 although it was used again after area 2, so the first one made goes first.
        for (var index = 3; index <= 6; index++)
            Highlight(index);
        Assert.True(first == null);

        // Hides the highlight with no frame in between, so a mesh that becomes ready later must
        // not be put on the screen.
        AreaManager.ShowHighlight(Land(FairGround));
        AreaManager.ShowHighlight(null);
        Play.Wait(1);
        Assert.Null(AreaSelection.instance.Filter.Mesh);
        Assert.Single(AreaSelection.instance.SceneObject.GetAllBelow<MeshPainter>());

        static Mesh Highlight(int index)
        {
            AreaManager.ShowHighlight(Land(index));
            Play.Wait(0.6f);
            return AreaSelection.instance.Filter.Mesh;
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Visible_points_lie_on_free_cells_of_open_land()
    {
        Open(level: 1);
        for (var i = 0; i < 200; i++)
        {
            var node = Map.Instance[AreaManager.GetVisiblePoint()];
            // Area 0 is the land open at the start, and a count of 0 means that nothing stands on
            // the cell.
            Assert.Equal((0, 0), (node.AreaIndex(), node.Count));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_objective_chooses_the_cheapest_locked_area_and_ends_when_that_opens()
    {
        Open(level: 5);
        Land(BrookMeadow).Set(true, true);
        var objective = Sleeping();
        objective.RewardPerCoin = [new(Item.Gem, 0.011)];
        var owner = objective.SceneObject.Add<TutorialBase>();
        // The stage must be in the list and linked before the owner wakes and begins.
        owner.Stages.Add(objective);
        owner.RefreshLinks();
        owner.SceneObject.SetActive(true);
        owner.Begin();
        Assert.Equal("Open Old Orchard", objective.GetFinalObjectivesInfo().Text);
        Assert.Equal(2, Assert.Single(objective.GetBonusReward()).Count);

        // Copies the state while Old Orchard is the goal. After that land has opened, the restored
        // quest must still name it instead of choosing again.
        var restored = Sleeping();
        restored.Deserialize(objective.Serialize());
        // Opening some other land must not complete the quest, because it is tied to the area it
        // chose.
        Land(StonyBank).ForceUnlock();
        Assert.False(objective.IsComplete);
        Land(OldOrchard).ForceUnlock();
        Assert.True(objective.IsComplete);

        restored.InitObjectives(true);
        Assert.Equal(OldOrchard, restored.AreaIndex);
        // Cow Lea needs level 5, which is not below the player's.
        var another = Sleeping();
        // A fresh choice finds no suitable land any more, so the quest asks to be abandoned.
        another.InitObjectives(false);
        Assert.True(another.ShouldAbandon());

        static QuestLogicBuyArea Sleeping()
        {
            // The object stays inactive, so the quest does not start before its kind and rewards
            // are set.
            var quest = new SceneObject("Quest");
            quest.SetActive(false);
            var added = quest.Add<QuestLogicBuyArea>();
            added.Kind = QuestLogicBuyArea.SelectionKind.Auto;
            return added;
        }
    }

    static void Open(int level)
    {
        // The clock is set before the valley opens so that timers start from a known time. The
        // level is set afterwards, on the player of the opened game.
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0, DateTimeKind.Utc);
        Valley.Open();
        Player.Current.level = level;
    }

    static Area Land(int index) => AreaManager.GetArea(index);

    static int[] OpenIndices() => [.. AreaManager.Instance.Areas.FindAll(area => area.Unlocked).ConvertAll(area => area.Index)];

    static Dictionary<string, string> Saved()
    {
        // Saves first, then copies the dictionary, so that later saves cannot change the profile a
        // test has kept.
        Player.Current.Save(true);
        return new(Player.GetLastLoadedProfile());
    }

    static float HeightOf(int index) => GameCamera.Camera.WorldToViewport(Land(index).Center).Y;

    static void Tap(int index)
    {
        // The land is brought into view before its position is turned into a screen point, as a
        // tap needs a point on the screen. The wait afterwards gives windows and camera time to
        // settle.
        GameCamera.Instance.ShowInstant(Land(index).Center);
        Play.Frames(2);
        Play.Tap(World.OnScreen(Land(index).Center));
        Play.Wait(0.6f);
    }
}
