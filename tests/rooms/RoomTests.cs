namespace Cloverfold.Tests;

public class RoomTests
{
    // The sofa has two levels; the first also repairs the rug and clears the junk away. The lamp waits for it and takes a second to arrive.
    const string Rooms = """
        !RoomDatabase
        entries:
          den:
            id: 1
            defaultUnlock: true
            defaultVariant: old
            items:
              - { name: sofa, variants: &looks [ { name: a }, { name: b }, { name: c }, { name: old } ] }
              - { name: rug, variants: *looks }
              - { name: junk, variants: [ { name: old } ] }
              - { name: lamp, variants: *looks }
              - { name: desk, variants: *looks }
            itemGroups:
              - name: sofa
                itemList: [ sofa, rug, junk ]
                lockedVariants: [ { variant: c, price: gem 1 } ]
                levels:
                  - itemStates: [ { item: sofa, change: Upgraded }, { item: rug, change: Repaired }, { item: junk, change: Empty } ]
                  - itemStates: [ { item: rug, change: ForcedVariant, forcedVariant: c } ]
              - { name: lamp, itemList: [ lamp ], levels: [ { itemStates: [ { item: lamp, change: Upgraded } ], prerequisites: [ { name: sofa } ] } ] }
              - { name: desk, itemList: [ desk ], levels: [ { itemStates: [ { item: desk, change: Upgraded } ] } ] }
            stages:
              - { name: sofa, price: [ log 1 ] }
              - { name: sofa, level: 2, price: [ log 2 ] }
              - { name: lamp, price: [ log 4 ], delayOnComplete: 1 }
              - { name: desk, price: [ log 8 ] }
            rewards: [ { stepCount: 1, items: [ wheat 30 ] }, { stepCount: 4, items: [ gem 2 ] } ]
          hall:
            id: 2
            unlockCondition: !ConditionList { conditions: [ !ConditionLevel { Level: 5 }, !RoomStageCompleted { _room: den, _mode: ByNumber, _stageIndex: 1 } ] }
        """;

    static IRoom Den => CloverHouse.Room("den");

    static string Next => Names(Den.GetNextSteps());

    static string Looks => string.Join(' ', Den.ItemState.Values);

    static string Names(List<RoomStage> stages) => string.Join(' ', stages.ConvertAll(static stage => stage.name + stage.level));

    static void Open(string changes = "") => Pantry.Open(changes, "databases/rooms.yaml", Rooms);

    static void Pick(int stage, string look) => Den.PickVariantInStage(Den.Data.stages[stage], look);

    static void Load(string section)
    {
        Player.Current.Load(new Dictionary<string, string> { ["room"] = section, ["lvl"] = "4" });
        Play.Frames(12);
        Assert.True(Player.Current.Loaded);
    }

    [PlayTest]
    public void Steps_follow_their_levels_and_prerequisites_and_are_saved()
    {
        Open();
        Assert.Equal("sofa1 desk1", Next);
        Pick(0, "b");
        Assert.Equal(("b a  old old", "sofa2 lamp1", "sofa1"), (Looks, Next, Names(Den.GetRepeatable())));
        Assert.Equal(14, Pantry.Inventory.GetItemRequested(Pantry.Kind("log").ID));
        Pick(0, "old");
        Pick(1, "");
        Den.UnlockVariant(Den.Data.GetGroup("sofa"), "c", RoomItemGroup.LockType.price);
        Assert.Equal(
            """{"state":{"sofa":"b","rug":"c","junk":""},"unlock":[{"item":"sofa","var":"c"}],"lastRewardingStep":0,"haveProgress":1}""",
            Den.Serialize().ToJson());

        Pantry.Reload();
        Assert.Equal(("b c  old old", 2), (Looks, Den.GetFinishedCount()));
        Assert.Null(Den.CheckItemVariantUnlock(Den.Data.GetGroup("sofa"), "c"));
    }

    [PlayTest]
    public void A_step_with_a_delay_counts_as_paid_and_survives_a_save_during_the_delay()
    {
        Open();
        Pick(2, "b");
        Assert.Equal(("old", true), (Den.GetItemState("lamp"), Den.StepPaid(Den.Data.stages[2])));
        Pantry.Reload();
        Assert.Equal("b", Den.GetItemState("lamp"));

        // The look must not arrive in the next profile.
        Pick(2, "a");
        Load("{}");
        Play.Wait(1.1f);
        Assert.Equal("old", Den.GetItemState("lamp"));
        Pick(2, "c");
        Play.Wait(1.1f);
        Assert.Equal("c", Den.GetItemState("lamp"));
    }

    [PlayTest]
    public void Each_reward_is_paid_once_even_into_a_full_barn_and_anew_in_another_profile()
    {
        Open();
        Den.GiveReward(null, null);
        Assert.Equal("", Pantry.Owned());
        Pick(0, "a");
        Assert.Same(Den, InteriorController.Current.GetRoomWithPresent(null));
        Den.GiveReward(null, null);
        Pantry.Reload();
        Den.GiveReward(null, null);
        Assert.Equal("wheat 30", Pantry.Owned());

        CloverHouse.Finish("den");
        Pick(1, "");
        Play.Wait(1.1f);
        Room.OnCollectReward = static (_, onCollected) => onCollected();
        var presented = 0;
        Assert.True(Den.GiveReward(null, () => presented++));
        Assert.False(Den.GiveReward(null, () => presented++));
        Assert.Equal(("gem 2, wheat 30", 1), (Pantry.Owned(), presented));

        Load("{}");
        Pantry.Reload();
        Assert.False(Den.RewardCollected(1));
    }

    [PlayTest]
    public void A_room_opens_at_its_level_when_the_room_before_was_done_in_an_earlier_session()
    {
        Open();
        Pick(0, "a");
        Pantry.Reload();
        Assert.False(CloverHouse.Room("hall").IsUnlock);
        Player.Current.level = 5;
        Assert.True(CloverHouse.Room("hall").IsUnlock);

        Load("{}");
        Player.Current.level = 5;
        Assert.False(CloverHouse.Room("hall").IsUnlock);
    }

    [PlayTest]
    [InlineData("""{"state":{"desk":"gone"},"unlock":null}""", "old old old old a", false)]
    [InlineData("""{"state":{"piano":"b"},"unlock":[]}""", "a a a old old", false)]
    [InlineData("""{"state":{"desk":"b"}}""", "old old old old old", true)]
    [InlineData("""{"state":{"desk":"b","lamp":3},"unlock":[]}""", "old old old old old", true)]
    [InlineData("7", "old old old old old", true)]
    public void What_no_longer_exists_is_made_up_for_and_what_cannot_be_read_is_kept(string den, string looks, bool isKept)
    {
        Open();
        Load($$$"""{"den":{{{den}}},"cellar":{"x":1},"hall":{"state":{},"unlock":[],"isUnlock":1}}""");
        Assert.Equal(looks, Looks);
        Assert.True(CloverHouse.Room("hall").IsUnlock);
        var saved = InteriorController.Current.Serialize().ToJson();
        Assert.Contains("\"cellar\":{\"x\":1}", saved);
        Assert.Equal(isKept, saved.Contains("\"unread_den\":" + den));
    }

    [PlayTest]
    public void An_update_that_remakes_a_room_pays_for_the_progress_in_it_once()
    {
        App.Version = "1.5";
        Open("""
            VCRoomRemaster: { TargetVersion: 1.5 }
            RoomProgressCompensator:
              videoPrice: [ gem 2.5 ]
              legacyRooms:
                - name: den
                  steps: 1
                  reward: [ log 1 ]
                  stages:
                    - { name: sofa, price: [ coin 5 ] }
                    - { name: sofa, variant: a, price: [ coin 10 ] }
                    - { name: sofa, variant: c, isLocked: true }
                    - { name: junk, price: [ coin 100 ] }
            """);
        Player.Current.level = 9;
        Pick(0, "c");
        Den.UnlockVariant(Den.Data.GetGroup("sofa"), "c", RoomItemGroup.LockType.video);
        Den.GiveReward(null, null);
        Pantry.Take("wheat 30");
        Player.Current.Save(true);

        var old = new Dictionary<string, string>(Player.GetLastLoadedProfile()) { ["ver"] = "1.4" };
        EngineObject.DestroyNow(Player.Current.SceneObject);
        StartPlayer(old).Save(true);
        Assert.Equal(("coin 115, gem 3, log 1", 0), (Pantry.Owned(), Den.GetFinishedCount()));
        Pick(0, "a");
        Player.Current.Save(true);
        Restart();
        Assert.Equal(("coin 115, gem 3, log 1", 1), (Pantry.Owned(), Den.GetFinishedCount()));
    }

    [Theory]
    [InlineData("Old Sofa_v2_p1", "old_sofa old_sofa_p1 v2")]
    [InlineData("lamp_v1_part12", "lamp lamp_part12 v1")]
    [InlineData("tall_lamp_v1", "tall_lamp tall_lamp v1")]
    public void A_sprite_name_gives_the_item_the_part_and_the_look(string sprite, string expected)
    {
        var slot = new RoomSlot(sprite, out var variant);
        Assert.Equal(expected, $"{slot.item} {slot.part} {variant}");
    }
}
