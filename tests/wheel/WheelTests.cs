namespace Cloverfold.Tests;

public class WheelTests
{
    static EntityCasino Wheel => Valley.Find<EntityCasino>("fair-wheel");
    static UIRoulette Window => GUIManager.Instance.GetWindow<UIRoulette>();
    static IReadOnlyList<CasinoWeightedReward> Prizes => ((CasinoWeightedRewardGenerator)Wheel.casinoRewardGenerator).WeightedRewards;

    /// <summary>The prize that is drawn nearest to the pointer. It does not use the wheel's own rule.</summary>
    static ICasinoReward UnderPointer
    {
        get
        {
            var sectors = Window.SceneObject.GetAllBelow<UIRouletteSector>();
            sectors.Sort(static (a, b) => b.lookDownLock.Transform.Position.Y.CompareTo(a.lookDownLock.Transform.Position.Y));
            return sectors[0].Reward;
        }
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN, 30)]
    [InlineData(LanguageCode.RU, 144)]
    public void A_spin_stops_on_the_prize_that_is_paid_and_a_restart_loses_nothing(LanguageCode language, int framesASecond)
    {
        OpenValley("ticket 2");
        Language.SwitchLanguage(language);
        Valley.Show(Wheel);
        Play.Look($"wheel-map-{language}");
        Valley.Tap("fair-wheel");
        Play.Look($"wheel-idle-{language}");
        Wheel.PresetReward = Prizes[1];
        var hen = Window.SceneObject.GetBelow<Puppet>();
        Play.Tap(SimulatedPlayer.PlaceOf(hen.SceneObject));
        Assert.Equal("flap", hen.Current(0).Name);
        Play.Tap("Spin");
        Play.Wait(1.5f);
        // The clip that would have followed the flap must not end her fluttering.
        Assert.Equal("flutter", hen.Current(0).Name);
        Play.Look($"wheel-rolling-{language}");
        Play.Press(Key.Escape);
        Assert.True(Window.IsOpened);

        Valley.Reopen();
        Assert.Equal(2, Pantry.Count("ticket"));
        Hands.Tap("places/40-wheel");
        Play.FrameLength = 1f / framesASecond;
        Assert.InRange(Spin(), 5.5f, 7.5f);
        Play.FrameLength = 1f / 60;
        Assert.Same(Prizes[1], Wheel.CurrentReward);
        Assert.Same(Prizes[1], UnderPointer);
        Play.Wait(1);
        Play.Look($"wheel-won-{language}");

        Valley.Reload();
        // The ticket of the waiting prize cannot be spent on something else first.
        Assert.Equal(1, Pantry.Count("ticket"));
        Play.WaitFor("Take");
        Assert.Same(Prizes[1], UnderPointer);
        var clovers = Pantry.Count("clover");
        Hands.Tap("Take");
        Assert.Equal((clovers + 4, 1), (Pantry.Count("clover"), Pantry.Count("ticket")));
        Assert.True(Play.Shows("Spin"));
    }

    [PlayTest(WithGameContent = true)]
    public void Without_tickets_videos_pay_for_a_spin_and_double_it_and_a_prize_on_no_sector_ends_too()
    {
        OpenValley("");
        Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("casino"), 30);
        Valley.Tap("fair-wheel");
        Play.Look("wheel-video");
        Wheel.PresetReward = new CasinoWeightedReward();
        Play.Tap("Spin");
        WatchVideo();
        Assert.True(Hands.WaitUntil(static () => Wheel.CurrentReward != null, 15));
        Assert.Same(UnderPointer, Wheel.CurrentReward);

        var record = ((CasinoWeightedReward)Wheel.CurrentReward).TriggerRecords[0];
        var shown = record.trigger.Entry.GetItems(record.power)[0];
        var owned = PlayerItems.Current.ItemCount(shown.id);
        Play.WaitFor("Twice/Face", 30);
        Play.Tap("Twice/Face");
        WatchVideo();
        Assert.Equal((owned + shown.Count * 4, 0), (PlayerItems.Current.ItemCount(shown.id), Pantry.Count("ticket")));
        Play.WaitFor("Spin/Videos", 30);
    }

    [PlayTest(WithGameContent = true)]
    public void The_robot_spins_and_loaded_prizes_keep_their_odds()
    {
        OpenValley("ticket 1");
        Assert.True(new Robot().Do<SpinningTheWheel>());
        Assert.Equal(0, Pantry.Count("ticket"));

        var generator = Wheel.casinoRewardGenerator;
        var loaded = generator.Deserialize(new JsonArray(Prizes.Select(prize => (object)generator.Serialize(prize))));
        var coins = 0;
        for (var i = 0; i < 4600; i++)
            coins += generator.DetermineReward(loaded) == Prizes[0] ? 1 : 0;
        // Coins weigh 5 of 23. With equal weights they would come 575 times.
        Assert.InRange(coins, 850, 1150);
    }

    [PlayTest(WithGameContent = true)]
    public void A_free_spin_with_goods_of_orders_pays_where_it_rests_also_after_a_load()
    {
        OpenValley("ticket 1");
        Wheel.EditorDeserialize("""{"needSerializeRewards":true}""");
        Wheel.casinoRewardGenerator = new CasinoTaskRewardGenerator { rewardGenerator = TaskDatabase.Get("post") };
        var controller = Window.SceneObject.GetBelow<RouletteBarbViewController>(true);
        var body = Window.SceneObject.GetBelow<Body2D>(true);
        (body.IsDynamic, body.Gravity, body.AngularDrag) = (true, Vector2.Zero, 1.5f);
        Set(controller, "usePhysics", true);
        Set(controller, "rouletteJoint", body.SceneObject.Add<Hinge2D>());
        Valley.Tap("fair-wheel");
        Assert.InRange(Spin(), 3, 8);
        Assert.Same(UnderPointer, Wheel.CurrentReward);

        var won = ((CasinoTaskReward)Wheel.CurrentReward).Item;
        // The first save of a new day leaves the sectors out.
        Player.Current.Save(true);
        Wheel.Deserialize(JsonObject.FromJson(Wheel.Serialize().ToJson()));
        Assert.NotEqual(-1, Wheel.CurrentRewardIndex);
        var owned = PlayerItems.Current.ItemCount(won.id);
        Hands.Tap("Close");
        Assert.Equal(owned + won.Count * 2, PlayerItems.Current.ItemCount(won.id));

        static void Set(object target, string field, object value) =>
            target.GetType().GetField(field, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance).SetValue(target, value);
    }

    [PlayTest(WithGameContent = true)]
    public void The_lesson_leads_to_a_first_spin_that_stops_on_clovers()
    {
        Valley.Open();
        Story.Reach("purely-statistics");
        Lessons.StartOwn("62-wheel");
        Ruins.Mend("fair-wheel");
        Pupil.Follow(static () => Window.IsOpened && Window.State != UIRoulette.RouletteState.Idle, static () => Play.Look("wheel-lesson"));
        Assert.True(Hands.WaitUntil(static () => Wheel.CurrentReward != null, 15));
        Assert.Same(Prizes[1], Wheel.CurrentReward);
        Hands.Tap("Close");
        Assert.True(Story.IsDone("purely-statistics"));
    }

    internal static void WatchVideo()
    {
        Play.WaitFor("Finish", 40);
        Hands.Tap("Finish");
    }

    static void OpenValley(string owned)
    {
        Valley.Open();
        Valley.OpenAllLand();
        Player.Current.level = 12;
        Ruins.Mend("fair-wheel");
        if (owned.Length > 0)
            Pantry.Give(owned);
        Play.Wait(2);
    }

    /// <summary>Returns the seconds until the prize.</summary>
    static float Spin()
    {
        Play.Tap("Spin");
        var seconds = 0f;
        for (; Wheel.CurrentReward == null && seconds < 20; seconds += Play.FrameLength)
            Play.Frames(1);
        return seconds;
    }
}
