/*
 * Checks what fired triggers do to the player's effects and to the saved counts of activations.
 * The yaml in Databases defines two linked triggers and a master trigger; Start opens it, sets up
 * a player of level 3 and loads the shop asset whose records call the triggers. The tests then
 * fire or sync a record and read the outcome through Value and Count.
 */
namespace Cloverfold.Tests;

public class TriggerTests
{
    /// <summary>
    /// In the formulas P is the power of the call, L the player's level and AC the activations
    /// before this call.
    /// </summary>
    static readonly string[] Databases =
    [
        "databases/effects.yaml", "!EffectDatabase\nentries:\n  Luck: { id: 1, value: P }\n  Haste: { id: 2, value: P }\n",
        "databases/triggers.yaml", """
            !TriggerDatabase
            entries:
              Clover: { id: 17, isSilent: false, controller: !TCStartEffect { startDuration: 60, effects: [ { data: Luck, power: AC * 100 + P } ] } }
              Quiet: { use: Clover, id: 18, isSilent: true }
              Pass:
                id: 19
                controller: !TCStartEffect
                  isMasterTrigger: true
                  effectKey: pass
                  startPermanent: true
                  effects: [ { data: Luck, power: L }, { data: Haste, power: P } ]
            """,
        "shop.yaml", "!TriggerTests.Shop\nClover: { trigger: Clover, power: 5 }\nPass: { trigger: Pass, power: 4 }\n",
    ];

    public class Shop : DataAsset
    {
        public TriggerCallRecord Clover, Pass;
    }

    static double Value(string effect) => PlayerEffects.Current.GetEffectValue(EffectDatabase.GetEntryByName(effect));
    static ulong Count(string trigger) => PlayerTriggers.Current.GetActivationsCount(TriggerDatabase.Get(trigger));

    static Shop Start()
    {
        StartServices();
        Content.Open(Databases);
        // The saved "tr" already counts 2 activations of an id that the databases lack.
        StartPlayer(new() { ["sver"] = "2", ["lvl"] = "3", ["tr"] = """{"900":2}""" });
        return AssetStore.Load<Shop>("shop");
    }

    [PlayTest]
    public void What_a_trigger_gives_can_grow_with_each_call()
    {
        var shop = Start();
        shop.Clover.Fire(3);
        // Three times the record's power of 5 gives P = 15, while AC is still 0.
        Assert.Equal((15, 1ul), (Value("Luck"), Count("Clover")));
        PlayerTriggers.Current.Fire(TriggerDatabase.Get("Clover"), 6, null);
        PlayerTriggers.Current.Fire(TriggerDatabase.Get("Quiet"), 7, null);
        PlayerTriggers.Current.Fire(TriggerDatabase.Get("Quiet"), 7, null);
        // The second call finds AC = 1, so 1 * 100 + 6 = 106, which replaces the 15 instead of
        // adding to it. The silent Quiet changes neither Luck nor its own count.
        Assert.Equal((106, 2ul, 0ul), (Value("Luck"), Count("Clover"), Count("Quiet")));

        Player.Current.Save(true);
        Restart();
        Assert.Equal(2ul, Count("Clover"));
        // The count of an unknown trigger is kept, in case the trigger returns.
        Assert.Equal("""{"900":2,"17":2}""", PlayerTriggers.Current.Serialize().ToJson());
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    public void The_effects_of_a_master_trigger_last_as_long_as_what_was_sold()
    {
        var pass = Start().Pass;
        // An end that has already passed switches nothing on.
        pass.Sync(Clocks.time - 10);
        Assert.Equal((0, 0), (Value("Luck"), Value("Haste")));
        pass.Sync(Clocks.time + 10);
        // The later end holds: after 15 seconds the effects still run, after 21 they are over.
        pass.Sync(Clocks.time + 20);
        Assert.Equal((3, 4), (Value("Luck"), Value("Haste")));
        Play.Wait(15);
        Assert.Equal((3, 4), (Value("Luck"), Value("Haste")));
        Play.Wait(6);
        Assert.Equal((0, 0), (Value("Luck"), Value("Haste")));

        // Fired instead of synced, the pass is permanent, so only Off takes Luck away here.
        pass.Fire(1);
        Assert.True(EffectDatabase.GetEntryByName("Luck").IsPermanent);
        pass.Off();
        Play.Wait(2);
        Assert.Equal(0, Value("Luck"));
    }
}
