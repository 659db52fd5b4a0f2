namespace Cloverfold.Tests;

public class EffectTests
{
    const string Effects = """
        !EffectDatabase
        entries:
          Harvest: { id: 1, value: L * 10 + P }
          Storage: { id: 2, value: P, collisionType: SumLevel }
          Luck: { id: 3, value: P, collisionType: MaxLevel }
          Haste: { id: 4, value: P }
        """;

    readonly List<string> log = [];

    class BusyPlayer : Delay.Condition
    {
        public override bool IsValid => false;
        public override void Subscribe() { }
        public override void Unsubscribe() { }
    }

    static PlayerEffects Current => PlayerEffects.Current;
    static EffectData Effect(string name) => EffectDatabase.GetEntryByName(name);

    void Start(params string[] content)
    {
        StartServices();
        Delay.Condition.Defaults.Add(new BusyPlayer());
        Content.Open(["databases/effects.yaml", Effects, .. content]);
        PlayerEffects.OnEffectStart += effect => log.Add($"+{effect}");
        PlayerEffects.OnEffectFinish += effect => log.Add($"-{effect}");
        StartPlayer(new() { ["sver"] = "2", ["lvl"] = "2" });
    }

    [PlayTest]
    [InlineData("Storage", 7)]
    [InlineData("Luck", 4)]
    [InlineData("Haste", 4)]
    [InlineData("Harvest", 24)]
    public void Effects_of_one_kind_add_up_or_the_strongest_counts(string kind, double value)
    {
        Start();
        Current.AddTimedEffect(Effect(kind), 3, 60, "");
        Current.AddTimedEffect(Effect(kind), 4, 60, "");
        Current.AddTimedEffect(Effect(kind), -50, 60, "");
        Assert.Equal((value, true), (Current.GetEffectValue(Effect(kind)), Effect(kind).IsActive));
    }

    [PlayTest]
    public void A_stronger_effect_pauses_a_weaker_one_but_a_new_weaker_one_runs_beside_it()
    {
        Start();
        var haste = Effect("Haste");
        Current.AddTimedEffect(haste, 2, 20, "");
        Play.Wait(5);
        Current.AddTimedEffect(haste, 5, 10, "");
        Current.AddTimedEffect(haste, 1, 10, "");
        Assert.Equal((5, (0, 15, 20), 35), (Current.GetEffectValue(haste), Current.GetTimeData(haste), Current.GetQueueTimeData(haste)));
        Play.Wait(10.5f);
        Assert.Equal(2, Current.GetEffectValue(haste));
        Play.Wait(15);
        Assert.Equal((0, false), (Current.GetEffectValue(haste), haste.IsActive));
        Assert.Equal(["+Haste", "+Haste", "+Haste", "-Haste", "-Haste", "-Haste"], log);
    }

    [PlayTest]
    public void After_a_restart_effects_go_on_and_what_ended_meanwhile_is_gone()
    {
        Start();
        Current.AddPermanentEffect(Effect("Storage"), 5, "barn");
        Current.AddPermanentEffect(Effect("Haste"), 1, "");
        Current.AddTimedEffect(Effect("Haste"), 3, 60, "");
        Current.AddTimedEffect(Effect("Luck"), 3, 600, "");
        Player.Current.Save(true);
        log.Clear();

        PlayerEffects.OnEffectFinish += _ => throw new InvalidOperationException("a listener that cannot be called yet");
        FrameTime.UtcNow += TimeSpan.FromSeconds(100);
        Play.Frames(1);
        Restart();
        Assert.True(Player.Current.Loaded);
        Assert.Equal(["-Haste"], log);
        Assert.Equal((1, true, 3, 5), (Current.GetEffectValue(Effect("Haste")), Effect("Haste").IsPermanent,
            Current.GetEffectValue(Effect("Luck")), Current.GetEffectValue(Effect("Storage"))));
        Assert.InRange(Effect("Luck").SecondsTill, 490, 500);

        // The barn stands there again and gives its bonus, as at every start.
        Current.AddPermanentEffect(Effect("Storage"), 5, "barn");
        Assert.Equal(5, Current.GetEffectValue(Effect("Storage")));
    }

    [PlayTest]
    public void Effects_of_another_version_are_kept()
    {
        Start();
        Player.Current.Load(new() { ["sver"] = "2", ["lvl"] = "4", ["ef"] = """{"efl":[{"id":"Moonlight","p":3,"f":0,"t":50,"bt":60},{"id":"Luck","p":2,"f":0,"t":50,"bt":60}]}""" });
        Play.Frames(8);
        Assert.Equal(2, Current.GetEffectValue(Effect("Luck")));
        Assert.Contains("""{"id":"Moonlight","p":3,"f":0,"t":50,"bt":60}""", Current.Serialize().ToJson());
    }

    [PlayTest]
    public void An_effect_with_a_key_can_be_begun_anew_prolonged_and_ended()
    {
        Start();
        var (luck, storage) = (Effect("Luck"), Effect("Storage"));
        Current.AddTimedEffect(luck, 3, 10, "offer");
        Play.Wait(5);
        Current.AddTimedEffect(luck, 2, 10, "offer");
        Assert.Equal((2, 10), (Current.GetEffectValue(luck), luck.SecondsTill));
        Current.SyncEffectTimer("offer", Clocks.time + 30);
        Current.SyncEffectTimer("offer", Clocks.time - 30);
        Assert.Equal(30, luck.SecondsTill);
        Current.AddPermanentEffect(storage, 5, "barn");
        Current.AddPermanentEffect(storage, 5, "barn");
        Current.DropEffect("barn");
        Current.DropEffect("offer");
        Assert.Equal((2, 5), (Current.GetEffectValue(luck), Current.GetEffectValue(storage)));
        Play.Wait(1.5f);
        Assert.Equal((0, 0), (Current.GetEffectValue(luck), Current.GetEffectValue(storage)));
        Assert.Equal(["+Luck", "+Storage", "-Luck", "-Storage"], log);
    }

    [PlayTest]
    public void Objects_show_whether_the_player_has_an_effect()
    {
        Start("shown.yaml", "EffectObserver: { bonus: Luck }\n", "hidden.yaml", "EffectObserver: { bonus: Luck, inverted: true }\n",
            "clover.yaml", "ModeSwitcher: { modes: { plain: {}, lucky: { show: [ Shine ] } } }\nEffectSwitcher: { bonus: Luck, swither: . }\nchildren: { Shine: {} }\n",
            "party.yaml", "OnCondition: { condition: !ConditionEffectActive { bonus: Luck } }\n");
        var things = new[] { "shown", "hidden", "clover", "party" }.Select(name => AssetStore.Load<SceneObject>(name).Clone(null));
        things[2] = things[2].Transform.Find("Shine").SceneObject;
        Assert.Equal([false, true, false, false], things.Select(thing => thing.ActiveInTree));
        Current.AddTimedEffect(Effect("Luck"), 1, 10, "");
        Assert.Equal([true, false, true, true], things.Select(thing => thing.ActiveInTree));
        Player.Create().Load([]);
        Play.Frames(8);
        Assert.Equal([false, true, false, true], things.Select(thing => thing.ActiveInTree));
        Player.Current.Load();
        Play.Wait(12);
        Assert.Equal([false, true, false, false], things.Select(thing => thing.ActiveInTree));
        Assert.Equal("", Content.Told);
    }
}
