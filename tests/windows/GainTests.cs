using System.Linq;
using static Cloverfold.Tests.Hud;

namespace Cloverfold.Tests;

public class GainTests
{
    const string BarnSign = "counters/storage-counter/Counter/Bar/Count";

    [PlayTest(WithGameContent = true)]
    public void Seven_coins_fly_to_their_counter_which_steps_once_for_each()
    {
        Farm.Open();
        var shown = new List<string>();
        var misses = new List<float>();
        AttractedParticles.OnAnimationHit += (_, _) => shown.Add(Shown("Coins"));

        Gain("coin", 7);
        var burst = SceneObject.First<AttractedParticles>();
        Assert.Equal("0", Shown("Coins"));
        var particles = new Particle[8];
        for (var frame = 0; frame < 120 && burst.IsActiveAndEnabled; frame++)
        {
            Play.Frames(1);
            if (burst.ParticleSystem.Read(particles) > 0 && particles[0].Remaining <= FrameTime.Delta)
                misses.Add(Vector2.Distance(Play.PlaceOf("Coins/Counter/Icon"), ScreenPlace(burst, particles[0])));
        }

        Assert.Equal(["1", "2", "3", "4", "5", "6", "7"], shown);
        Assert.NotEmpty(misses);
        Assert.All(misses, miss => Assert.InRange(miss, 0, 40));
        Assert.Equal(0, AttractedParticles.totalParticles);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(7)]
    [InlineData(-7)]
    public void Each_coin_that_moves_the_counter_is_heard(int coins)
    {
        Farm.Open();
        Farm.Give("coin", 20);

        if (coins > 0)
            Gain("coin", coins);
        else
            PlayerItems.Current.RemoveItem(Item.CoinID, -coins, null);

        Assert.True(Hands.WaitUntil(static () => SoundOutput.Playing.Any(static source => source.Clip.ObjectName.StartsWith("coin-gain")), 3));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("nothing")]
    [InlineData("window")]
    [InlineData("effects off")]
    [InlineData("hidden payment")]
    [InlineData("reload")]
    public void Counters_end_at_the_true_amounts_whatever_happens_in_mid_flight(string happening)
    {
        Farm.Open(level: 4);
        Gain("coin", 500, DisplayType.Drop);
        Gain("coin", 40);
        Gain("gem", 3, DisplayType.Fountain);
        Gain("clover", 2, DisplayType.DoNotShow);
        Gain("wheat", 5);
        Gain("plank", 2, DisplayType.Drop);
        Gain("axe", 1);
        Gain("energy", 4);
        Play.Wait(0.4f);
        Play.Look($"gains-{happening}-hop");
        Play.Wait(0.5f);
        Play.Look($"gains-{happening}-flight");

        if (happening == "window")
            WindowBase.Open<UISettingsInterface>();
        else if (happening == "effects off")
            SceneObject.All<AttractedParticles>().ForEach(static burst => burst.SceneObject.SetActive(false));
        else if (happening == "hidden payment")
            PlayerItems.Current.RemoveItem(ItemDatabase.Get("coin"), 15, null, DisplayType.Hidden);
        else if (happening == "reload")
            Valley.Reload();
        Play.Wait(6);
        GUIManager.Instance.CloseAllWindows(true);
        Play.Wait(0.5f);

        Assert.Equal(($"{Farm.Owned("coin")}", "13", "2"), (Shown("Coins"), Shown("Gems"), Shown("Clovers")));
        Assert.Equal(0, AttractedParticles.totalParticles);
    }

    [PlayTest(WithGameContent = true)]
    public void The_barn_sign_shows_while_goods_arrive_and_stays_while_the_barn_is_full()
    {
        Farm.Open();
        Assert.False(Play.Shows(BarnSign));

        Gain("wheat", 3);
        Play.Wait(3);
        Assert.Equal("3/80", Play.Find(BarnSign).Get<Text>().text);
        Gain("wheat", 1);
        Play.Wait(3);
        Assert.True(Play.Shows(BarnSign));
        Play.Wait(1.5f);
        Assert.False(Play.Shows(BarnSign));

        Farm.FillBarn(roomLeft: 0);
        Play.Wait(6);
        Play.Look("barn-full");
        Assert.Equal("80/80", Play.Find(BarnSign).Get<Text>().text);

        // In the attic only the energy stands in the row.
        GUIManager.UIShow("attic", "Energy");
        GUIManager.UIHide("window", "Counters");
        Play.Wait(1);
        Assert.False(Play.Shows(BarnSign));
        var energy = Play.PlaceOf("counters/energy/Counter");
        Gain("plank", 2);
        Play.Wait(2);
        Assert.True(Play.Shows(BarnSign));
        Assert.Equal(energy, Play.PlaceOf("counters/energy/Counter"));
        GUIManager.UIReset("window");
        Play.Wait(1);
        Assert.True(Play.Shows(BarnSign));

        PlayerItems.Current.RemoveItem(ItemDatabase.Get("wheat"), 1, null, DisplayType.Hidden);
        Play.Wait(1);
        Assert.False(Play.Shows(BarnSign));
    }

    [PlayTest(WithGameContent = true)]
    public void A_routed_reward_is_announced_item_by_item_and_a_waiting_item_only_once()
    {
        Farm.Open();
        Item[] gift = [new(Farm.Good("coin"), 1500), new(Farm.Good("plank"), 2), new(Farm.Good("coin"), 5), new(Farm.Good("nail"), 1)];
        RewardController.RewardRequest(gift, null, "another_window");
        Play.Wait(1);
        var popup = ItemDropInterface.instance;
        Assert.False(popup.IsOpened);

        RewardController.RewardRequest(gift, Valley.Find("barn").ViewGameObject, "daily_bonus");
        Play.Wait(2.5f);
        Play.Look("received-item");
        Assert.Equal(("Coin", 1500d.ToStringShortened()), (popup.MainLabel.Value, popup.SubLabel.Value));
        Play.Wait(1);
        Assert.Equal("Plank", popup.MainLabel.Value);
        // At first a press is still meant for what it covers.
        Assert.False(popup.SceneObject.Get<Image>().CatchesPointer);
        Play.Wait(1);
        Play.Tap("received-item");
        Play.Wait(2.7f);
        Assert.Equal((true, "nail".Localize()), (popup.IsOpened, popup.MainLabel.Value));
        Play.Wait(1);
        Assert.False(popup.IsOpened);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("coin", -7, DisplayType.Normal, "some")]
    [InlineData("coin", 11, DisplayType.Normal, "any")]
    [InlineData("coin", 11, DisplayType.Drop, "drop")]
    [InlineData("coin", -11, DisplayType.Drop, "any")]
    [InlineData("gem", 7, DisplayType.Normal, "any")]
    [InlineData("gem", -7, DisplayType.Normal, null)]
    public void The_first_rule_that_matches_a_change_shows_it(string item, double count, DisplayType type, string expected)
    {
        var animator = new SceneObject("Gains").Add<DropAnimator>();
        animator.forceBlocks = [new() { ItemId = Farm.Good("gem") }];
        animator.rules =
        [
            new() { Name = "some", CountRange = new(5, 10), Items = [Farm.Good("coin")] },
            new() { Name = "drop", Mode = DropAnimator.ModifyMode.Add, Types = 1 << (int)DisplayType.Drop },
            new() { Name = "any", CountRange = new(0, 0) },
        ];

        Assert.Equal(expected, DropAnimator.GetRule(Farm.Good(item).ID, count, type)?.Name);
    }

    static Vector2 ScreenPlace(AttractedParticles burst, Particle particle)
    {
        var place = GUIManager.PositionConvert(burst.Transform.ToWorld(particle.Position), CoordSpace.UISpace, CoordSpace.ScreenSpace);
        return new Vector2(place.X, place.Y);
    }
}
