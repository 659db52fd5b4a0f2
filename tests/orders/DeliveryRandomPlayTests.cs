/*
 * Drives one delivery building through random moves while keeping separate books of what it should
 * have paid. Begin or the second test adapts the game's data, which has to happen before the world
 * opens; PlayAtRandom then repeats Act and compares earned with the coins after each step. HandIn,
 * TakeInWindow and CountMainOrder are the places that raise earned during play. At the end the
 * building is settled, has to accept orders again and must have its boxes refilled, which shows
 * that it is not stuck.
 */
using static Cloverfold.Tests.Pantry;
using static Cloverfold.Tests.Voyages;

namespace Cloverfold.Tests;

/// <summary>
/// Plays the boat, the round and the picnic table at random, and the post yard turned into each kind of delivery building. Orders pay coins
/// and nothing else does, so the coins that the player has, and those still on their way, must always add up to what was handed in.
/// </summary>
public class DeliveryRandomPlayTests
{
    /// <summary>
    /// Bare members without braces, because Begin pastes them into an object. For the same reason,
    /// whatever is appended to this text starts with a comma.
    /// </summary>
    const string WithWindow = """ "needAllTaskComplete":true,"useAvailableTime":true,"availableTimeout":[{"formula":"600"}] """;

    /// <summary>
    /// Fixed, like the seed given to Dice, so that a failing step comes up again on the next run.
    /// </summary>
    readonly Random random = new(5);
    /// <summary>
    /// Starts as the coins owned once the world is ready, then grows by each reward when its order
    /// is handed in, not when it is paid.
    /// </summary>
    double earned;
    /// <summary>
    /// The first counts what the test handed in, the second what the game reported as complete.
    /// With groups, handedIn covers main orders alone.
    /// </summary>
    int handedIn, announced;
    bool paysAtOnce;
    string type = "post-yard";

    EntityDelivery Building => Valley.Find<EntityDelivery>(type);
    /// <summary>
    /// Null for a building without groups, which is how the other methods tell the two kinds apart.
    /// </summary>
    TaskGroup[] Groups => Building.GetCustomComponent<CCDeliveryTaskGroup>()?.Groups;
    /// <summary>
    /// Empty slots are null and drop out here, because a null state is not Active.
    /// </summary>
    static List<QuestInfo> Open(IEnumerable<QuestInfo> orders) => orders.ToList().FindAll(order => order?.State == QuestState.Active);

    [PlayTest(WithGameContent = true)]
    [InlineData("truck", "")]
    [InlineData("one slot, no cooldown", """ "boxCount":{"formula":"1"},"timeout":[] """)]
    [InlineData("round", """ "useUniqueRequests":true,"deliveryTime":[{"formula":"30"}] """)]
    [InlineData("pays at once", """ "regenerateOnDelivery":true,"deliveryTime":[] """)]
    [InlineData("all together", """ "needAllTaskComplete":true,"firstInstantSend":false """)]
    [InlineData("row", WithWindow)]
    [InlineData("groups", WithWindow + ""","boxCount":{"formula":"1"} """)]
    public void No_reward_is_lost_or_doubled_and_the_building_never_gets_stuck(string kind, string settings)
    {
        Begin(kind, settings);
        PlayAtRandom(400);
        Assert.Equal(handedIn, announced);
        // Each box holds one order and a group adds three, so a higher count means leftovers and a
        // lower one a lost order. Guests' quests and those without tasks are left out.
        Assert.Equal(Building.BoxCount + (Groups == null ? 0 : 3), Tasks.Current.ActiveQuests.FindAll(order => order.Tasks.Count > 0 && order.Owner != TaskDatabase.Get("guests")).Count);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("river-boat")]
    [InlineData("round-post")]
    [InlineData("picnic-table")]
    public void The_same_holds_for_the_buildings_of_the_valley_with_their_windows_and_videos(string building)
    {
        Dice.Seed(7);
        type = building;
        PayOnlyCoins("crate", "dish");
        TaskDatabase.Get("dish").Settings.ItemDropProbability = new("1");
        TaskDatabase.Get("door-pier").RewardList = TaskDatabase.Get("third-dish").RewardList;
        // Makes the boat's gift a plain sum of coins, so that it can be entered in the same books
        // as the orders.
        TaskDatabase.Get("boat").RewardList.SourceList[0] = new() { Items = [new() { Item = Item.Coin }], Arguments = [new("N", 50)], Weight = 1000 };
        TaskDatabase.Get("parcel").RewardList.SourceList.RemoveAt(0);
        Voyages.Open(22);
        if (type == "river-boat")
            Ruins.Mend(type);
        if (type == "picnic-table")
            Valley.Create(type, new Vector3(5, 0, -14));
        Give("gem 5000");
        Play.Wait(1);
        // Read after the building is ready, so that what the preparation cost or brought does not
        // count.
        earned = Count("coin");
        var fullRows = 0;
        // Counts a completed row if the building is then waiting for an arrival. At the picnic
        // table each of these has to yield one ticket.
        DeliveryController.OnAllRequestComplete += sent => fullRows += sent.IsWaitArrive ? 1 : 0;

        PlayAtRandom(250);

        if (type == "picnic-table")
            Assert.Equal(fullRows, Count("ticket"));
    }

    void PlayAtRandom(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            var action = Act();
            // One step in four waits 2.5 seconds, the others at most 0.15, so many moves fall in
            // the middle of what the last one started.
            Play.Wait(random.Next(4) == 0 ? 2.5f : random.Next(4) * 0.05f);
            var owed = 0d;
            // Orders that are handed in but not yet collected still owe their coins. With 100 in
            // hand and an order of 30 waiting, earned is 130 and owed is 30.
            foreach (var order in Building.Requests)
                owed += order?.State is QuestState.Pending or QuestState.Complete ? Coins(order) : 0;
            Assert.True(earned == Count("coin") + owed, $"After step {step}, {action}: earned {earned}, has {Count("coin")}, owed {owed}.");
        }

        EmptyShed();
        Settle();
        var before = earned;
        // Where all orders are needed, this hands them in until the building departs; elsewhere it
        // stops as soon as one has raised earned.
        while (!Building.IsTimerInProgress && (Building.NeedAllTaskComplete || earned == before) && HandIn())
            Play.Wait(0.2f);
        Settle();
        // The floor proves that the random moves did real work: 400 steps need more than 14
        // orders, 250 more than 9, and groups more than 3.
        Assert.True(earned > before && handedIn > (Groups == null ? steps / 27 : 3), $"Only {handedIn} orders could be handed in.");
        Assert.Equal((earned, Building.BoxCount), (Count("coin"), Open(Building.Requests).Count));
    }

    void Begin(string kind, string settings)
    {
        Dice.Seed(7);
        paysAtOnce = kind == "pays at once";
        var post = TaskDatabase.Get("post");
        post.PremadeQuests.Clear();
        post.Settings.CurrencyRewards.RemoveAll(currency => currency.Type != Item.Coin);
        post.Settings.ItemDropProbability = new("0.7");

        var yard = Valley.Type(type);
        // Adds the variant's settings to the building type, with a comma only if there are any.
        yard.SerializedBahaviour.EditorDeserialize($$"""{"canAddOversizeItems":false{{(settings == "" ? "" : ",")}}{{settings}}}""");
        if (kind == "groups")
            yard.SerializedBahaviour.ComponentsReplace([Configured(new CCDeliveryTaskGroup(), """{"groups":[{"taskGenerator":1,"key":"orders_customer"}]}""")]);
        if (kind == "row")
        {
            var row = Configured(new CCDeliveryTaskRow(), """{"InstantRewards":false,"rewardsSetting":[{"StepNumber":2}]}""");
            row.RewardsSetting[0].Task = TaskDatabase.Get("hello");
            yard.SerializedBahaviour.ComponentsReplace([row]);
        }
        // The prefab is changed before Farm.Open, so the yard is built with the other view and
        // with the controller that can double a reward.
        if (paysAtOnce)
        {
            EngineObject.DestroyNow(yard.prefab.Get<EntityDeliveryView>());
            yard.prefab.Add<EntityDeliveryViewMiscLegacy>();
            yard.prefab.Add<DeliveryOnBuyController>();
        }

        Farm.Open(5);
        Give("gem 5000");
        earned = Count("coin");
        // Orders without tasks also raise this event but were never handed in, so they are not
        // counted.
        Tasks.OnGlobalQuestComplete += (_, order) => announced += order.Tasks.Count > 0 ? 1 : 0;
    }

    static T Configured<T>(T component, string json) where T : class
    {
        StoredFields.FromJson(json, component);
        return component;
    }

    string Act()
    {
        // May be an empty slot or an order in any state; the moves below have to cope with
        // whichever they get.
        var any = Building.Requests[random.Next(Building.Requests.Length)];
        switch (random.Next(20))
        {
            case < 7:
                HandIn();
                return "handing in";
            case < 11:
                Tap();
                return "a tap";
            case 11:
                DeliveryController.DropRequest(Building, any);
                return "dropping";
            // If the order is not in a cooldown, this roll goes on to the default case, as a 19
            // does for the post yard.
            case 12 when any is { State: QuestState.None }:
                DeliveryController.SpeedUpDroppedTask(Building, any);
                return "ending a cooldown";
            case 13:
                DeliveryController.SpeedUp(Building);
                return "a speed-up";
            case 14:
                DeliveryController.SpeedUpPartial(Building, random.Next(30));
                return "a partial speed-up";
            case 15 or 16:
                // The jumps reach from seconds to 25 hours, and the negative ones set the clock
                // back, the largest by over 34 days.
                Farm.Skip(new[] { 5, 40, 700, 90000, -20, -3000000 }[random.Next(6)]);
                return "a jump of the clock";
            case 17:
                // The shed is emptied in either case. If it was not full before, half of the rolls
                // then fill it to capacity with logs.
                if (!EmptyShed() && random.Next(2) == 0)
                    Farm.Give("log", PlayerItems.Current.GetStorage("shed").Capacity);
                return "changing the shed";
            case 18:
                (random.Next(2) == 0 ? Valley.Reopen : (Action)Valley.Reload)();
                return "a restart";
            case 19 when type != "post-yard":
                WatchVideo(any);
                return "a video";
            default:
                // The reward is requested whatever the state of the order, so asking for one that
                // is not due must pay nothing.
                if (any is { IsComplete: true })
                    DeliveryBoxesController.BoxTap(Building, any);
                DeliveryController.GetReward(Building, any);
                return "asking for any reward";
        }
    }

    /// <summary>Fills an open order as a window would, and then once more, as a second tap on its button would.</summary>
    bool HandIn()
    {
        // Between deliveries such a building takes no orders; false tells the caller that nothing
        // was handed in.
        if (!Building.NeedAllTaskComplete && !Building.IsWaitAnyRequests)
            return false;
        if (Open(Groups?[0].GetTasks() ?? Building.Requests).GetRandom() is not { } order)
            return false;
        earned += Coins(order);
        if (Groups is [var group])
        {
            GiveGoodsFor(order);
            TaskGroup.HandIn(order, null, "test");
            TaskGroup.HandIn(order, null, "test");
            // When the last order of a group leaves the main one pending, its coins are due as
            // well, in addition to those of the order itself.
            if (group.MainTask?.State == QuestState.Pending)
                CountMainOrder(group.MainTask);
            return true;
        }
        handedIn++;
        if (paysAtOnce && random.Next(3) == 0)
        {
            // The doubling applies to the next reward, so it is requested before the order is
            // completed, and the coins are entered a second time.
            earned += Coins(order);
            DeliveryOnBuyController.MakeNextRewardDoubled();
        }
        GiveGoodsFor(order);
        DeliveryController.CompleteRequest(Building, order);
        DeliveryController.CompleteRequest(Building, order, showBuyDialog: false);
        return true;
    }

    void CountMainOrder(QuestInfo main)
    {
        earned += Coins(main);
        handedIn++;
    }

    /// <summary>Does what the building's window does after a watched video: it doubles a waiting reward, or swaps an order.</summary>
    void WatchVideo(QuestInfo order)
    {
        // The picnic table swaps its order directly. Other buildings double a waiting reward, and
        // the boat swaps in its window if that opens; the round does nothing when no reward is
        // waiting.
        if (type == "picnic-table")
            UIRowOrderItem.UpdateRequest(Building, order);
        else if (Building.IsWaitTakeReward)
            TakeInWindow(isDoubled: true);
        else if (type == "river-boat" && EntityGUIManager.OpenEntityInterface(Building))
            Window<UIDeliveryTaskGroupsWindow>().UpdateRequest(order);
        GUIManager.Instance.CloseAllWindows(true);
    }

    void TakeInWindow(bool isDoubled)
    {
        // Needs a completed request, which is why callers first check IsWaitTakeReward. Coins and
        // boost are read now, since collecting changes the order.
        var order = Array.Find(Building.Requests, static request => request.IsComplete);
        var (coins, wasBoosted) = (Coins(order), order.IsBoosted);
        order.IsBoosted |= isDoubled && type == "river-boat";
        EntityGUIManager.OpenEntityInterface(Building);
        if (type == "river-boat")
        {
            var panel = Window<UIDeliveryTaskGroupsWindow>().SceneObject.GetBelow<UIDeliveryCollectPanel>();
            panel.GetReward();
            panel.GetReward();
            // HandIn has already entered the single reward, so only the second half is added, and
            // only once it was really collected. An order of 40 thus counts 40 then and 40 here,
            // despite the two calls above.
            earned += order.IsBoosted && !order.IsComplete ? coins : 0;
            return;
        }
        var details = Window<UICityDelivery>().SceneObject.GetBelow<DeliveryTargetDetails>();
        (isDoubled ? details.TakeWithAds : (Action)details.Take)();
        earned += isDoubled && !wasBoosted ? coins : 0;
    }

    void Tap()
    {
        // Straight after a restart there may be no view yet, and then the tap is left out.
        if (Building.GetViewComponent<DeliveryMainView>() is var view && view != null)
            view.OnTap(true);
        GUIManager.Instance.CloseAllWindows(true);
        // The pattern covers both names before the && applies, so neither building collects unless
        // a reward is waiting.
        if (type is "river-boat" or "round-post" && Building.IsWaitTakeReward)
            TakeInWindow(isDoubled: false);
        GUIManager.Instance.CloseAllWindows(true);
    }

    static bool EmptyShed()
    {
        var shed = PlayerItems.Current.GetStorage("shed");
        var wasFull = shed.IsFull;
        shed.Clear();
        return wasFull;
    }

    /// <summary>Lets every wait and trip end, and collects.</summary>
    void Settle()
    {
        // One round may end only a trip and the next the cooldown after it, so there are three.
        // Each skips the longer of the two, but at least 240 seconds, and then plays on so that
        // arrivals finish before the tap collects.
        for (var round = 0; round < 3; round++)
        {
            Farm.Skip(Math.Max(240, Math.Max(Building.DeliveryTime, Building.Timeout)));
            Play.Wait(type == "post-yard" ? 13 : 32);
            Tap();
            Play.Wait(1);
        }
    }
}
