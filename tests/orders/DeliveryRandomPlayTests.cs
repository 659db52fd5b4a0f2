using static Cloverfold.Tests.Pantry;
using static Cloverfold.Tests.PostYard;

namespace Cloverfold.Tests;

/// <summary>
/// Turns the post yard into each kind of delivery building and plays it at random. Orders pay coins and nothing else does, so the coins
/// that the player has, and those still on their way, must always add up to what was handed in.
/// </summary>
public class DeliveryRandomPlayTests
{
    const string WithWindow = """ "needAllTaskComplete":true,"useAvailableTime":true,"availableTimeout":[{"formula":"600"}] """;

    readonly Random random = new(5);
    double earned;
    int handedIn, announced;
    bool paysAtOnce;

    static double Coins(QuestInfo order) => order.Rewards.Find(reward => reward.Data == Item.Coin)?.Count ?? 0;
    static TaskGroup[] Groups => Yard.GetCustomComponent<CCDeliveryTaskGroup>()?.Groups;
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
        for (var step = 0; step < 400; step++)
        {
            var action = Act();
            Play.Wait(random.Next(4) == 0 ? 2.5f : random.Next(4) * 0.05f);
            var owed = 0d;
            foreach (var order in Yard.Requests)
                owed += order?.State is QuestState.Pending or QuestState.Complete ? Coins(order) : 0;
            Assert.True(earned == Count("coin") + owed, $"After step {step}, {action}: earned {earned}, has {Count("coin")}, owed {owed}.");
        }

        EmptyShed();
        Settle();
        var before = earned;
        while (!Yard.IsTimerInProgress && (Yard.NeedAllTaskComplete || earned == before) && HandIn())
            Play.Wait(0.2f);
        Settle();
        Assert.True(earned > before && handedIn > 15, $"Only {handedIn} orders could be handed in.");
        Assert.Equal((earned, handedIn), (Count("coin"), announced));
        Assert.Equal(Yard.BoxCount, Open(Yard.Requests).Count);
        Assert.Equal(Yard.BoxCount + (Groups == null ? 0 : 3), Tasks.Current.ActiveQuests.FindAll(order => order.Tasks.Count > 0 && order.Owner != TaskDatabase.Get("guests")).Count);
    }

    void Begin(string kind, string settings)
    {
        Dice.Seed(7);
        paysAtOnce = kind == "pays at once";
        var post = TaskDatabase.Get("post");
        post.PremadeQuests.Clear();
        post.Settings.CurrencyRewards.RemoveAll(currency => currency.Type != Item.Coin);
        post.Settings.ItemDropProbability = new("0.7");

        var type = Valley.Type("post-yard");
        type.SerializedBahaviour.EditorDeserialize($$"""{"canAddOversizeItems":false{{(settings == "" ? "" : ",")}}{{settings}}}""");
        if (kind == "groups")
            type.SerializedBahaviour.ComponentsReplace([Configured(new CCDeliveryTaskGroup(), """{"groups":[{"taskGenerator":1,"key":"orders_customer"}]}""")]);
        if (kind == "row")
        {
            var row = Configured(new CCDeliveryTaskRow(), """{"InstantRewards":false,"rewardsSetting":[{"StepNumber":2}]}""");
            row.RewardsSetting[0].Task = TaskDatabase.Get("hello");
            type.SerializedBahaviour.ComponentsReplace([row]);
        }
        if (paysAtOnce)
        {
            EngineObject.DestroyNow(type.prefab.Get<EntityDeliveryView>());
            type.prefab.Add<EntityDeliveryViewMiscLegacy>();
            type.prefab.Add<DeliveryOnBuyController>();
        }

        Farm.Open(5);
        Give("gem 5000");
        earned = Count("coin");
        Tasks.OnGlobalQuestComplete += (_, order) => announced += order.Tasks.Count > 0 ? 1 : 0;
    }

    static T Configured<T>(T component, string json) where T : class
    {
        StoredFields.FromJson(json, component);
        return component;
    }

    string Act()
    {
        var any = Yard.Requests[random.Next(Yard.Requests.Length)];
        switch (random.Next(20))
        {
            case < 7:
                HandIn();
                return "handing in";
            case < 11:
                Tap();
                return "a tap";
            case 11:
                DeliveryController.DropRequest(Yard, any);
                return "dropping";
            case 12 when any is { State: QuestState.None }:
                DeliveryController.SpeedUpDroppedTask(Yard, any);
                return "ending a cooldown";
            case 13:
                DeliveryController.SpeedUp(Yard);
                return "a speed-up";
            case 14:
                DeliveryController.SpeedUpPartial(Yard, random.Next(30));
                return "a partial speed-up";
            case 15 or 16:
                Farm.Skip(new[] { 5, 40, 700, 90000, -20, -3000000 }[random.Next(6)]);
                return "a jump of the clock";
            case 17:
                if (!EmptyShed() && random.Next(2) == 0)
                    Farm.Give("log", PlayerItems.Current.GetStorage("shed").Capacity);
                return "changing the shed";
            case 18:
                (random.Next(2) == 0 ? Valley.Reopen : (Action)Valley.Reload)();
                return "a restart";
            default:
                DeliveryController.GetReward(Yard, any);
                return "asking for any reward";
        }
    }

    /// <summary>Fills an open order as a window would, and then once more, as a second tap on its button would.</summary>
    bool HandIn()
    {
        if (!Yard.NeedAllTaskComplete && !Yard.IsWaitAnyRequests)
            return false;
        if (Open(Groups?[0].GetTasks() ?? Yard.Requests).GetRandom() is not { } order)
            return false;
        earned += Coins(order);
        handedIn++;
        if (Groups is [var group])
        {
            PlayerItems.Current.AddItem(Item.Coin, Coins(order), null, ProcessMethod.NoCheck, DisplayType.Hidden);
            Tasks.Current.QuestComplete(order);
            if (group.MainTask?.State == QuestState.Pending)
                CountMainOrder(group.MainTask);
            return true;
        }
        if (paysAtOnce && random.Next(3) == 0)
        {
            earned += Coins(order);
            DeliveryOnBuyController.MakeNextRewardDoubled();
        }
        Send(order);
        DeliveryController.CompleteRequest(Yard, order, showBuyDialog: false);
        return true;
    }

    void CountMainOrder(QuestInfo main)
    {
        earned += Coins(main);
        handedIn++;
    }

    static void Tap()
    {
        Yard.GetViewComponent<DeliveryMainView>().OnTap(true);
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
    static void Settle()
    {
        for (var round = 0; round < 3; round++)
        {
            Farm.Skip(240);
            Play.Wait(13);
            Tap();
            Play.Wait(1);
        }
    }
}
