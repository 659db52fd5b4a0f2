/*
 * Checks how the entities of a scene are identified, saved, loaded and indexed. Open starts a
 * small farm with the designed entities Hut, Weed and Cart, and with Root, which stays hidden
 * under the weed; a test may pass it a profile written as JSON. Tests change entities through
 * Store and then call SaveAndRestart, after which entities must be fetched again by id, because
 * those held from before belong to the ended game. Saved gives the JSON that was written.
 */
using static Cloverfold.Tests.TestFarm;

namespace Cloverfold.Tests;

public class EntityStoreTests
{
    [Theory]
    [InlineData(10, false, false, 20)]
    [InlineData(3, true, true, 32775)]
    [InlineData(16383, true, true, 65535)]
    public void Ids_are_packed_as_saved_games_hold_them(ushort local, bool isDefault, bool isGlobal, ushort packed)
    {
        // The local id is shifted left by one, and the two flags take bit 0 and bit 15: 3 * 2 + 1
        // + 32768 = 32775. That leaves 14 bits for the local id, so 16383 with both flags fills
        // the whole ushort.
        Assert.Equal(packed, EntityID.GetValue(local, isDefault, isGlobal));
        Assert.Equal(new EntityID(local, isDefault, isGlobal), new EntityID(packed));
        Assert.Throws<ArgumentOutOfRangeException>(() => EntityID.SetID(packed, EntityID.MaxLocalID + 1));
    }

    [PlayTest]
    public void The_save_holds_only_what_differs_from_the_design()
    {
        Open();
        Assert.Equal(4, ((House)Store.GetEntityByID(Hut)).Rooms);
        Create("weed").StateChange(EntityState.IDLE);

        Player.Current.Save(true);

        var list = Saved.Get<JsonArray>("list");
        // Nothing was changed on this designed entity, so its record holds no type, state or
        // place, only the id and the completion.
        Assert.Equal("""{"eId":5,"IsComp":true}""", ((JsonObject)list[1]).ToJson());
        // A created entity has no design to fall back on and is written with type, state and
        // place. Its id 20 is the local id 10 without flags.
        Assert.Equal("""{"eId":20,"sId":2,"st":3,"cm":{"MAP":{"px":-5.5,"pz":-5.5}},"IsComp":true}""", ((JsonObject)list[^1]).ToJson());
    }

    [PlayTest]
    public void Removing_a_default_entity_reveals_what_it_hid_for_good()
    {
        Open();
        Assert.Null(Store.GetEntityByID(Root));

        Store.GetEntityByID(Weed).Destroy();
        // The root is found as soon as the weed is gone. The restart then has to remember the
        // removal, or the weed would return and hide the root again.
        Assert.NotNull(Store.GetEntityByID(Root));

        SaveAndRestart();
        Assert.Null(Store.GetEntityByID(Weed));
        Assert.NotNull(Store.GetEntityByID(Root));
    }

    [PlayTest]
    public void Ids_of_destroyed_and_temporary_entities_are_used_again_after_a_restart()
    {
        Open();
        EntityBase[] made = [Create("weed"), Create("weed"), Create("weed"), Create("weed")];
        made[2].Destroy();
        // The local ids are 10 to 13, and 12 is destroyed before 10.
        made[0].Destroy();
        made[1].IsTemporary = true;

        SaveAndRestart();

        // Ids are handed out again in the order they became free, 12 and then 10, followed by the
        // 11 of the temporary entity. Only then does counting go on after 13, which is still in
        // use.
        Assert.Equal<int>([12, 10, 11, 14], [Create("weed").IDLocal, Create("weed").IDLocal, Create("weed").IDLocal, Create("weed").IDLocal]);
    }

    [PlayTest]
    [InlineData(true)]
    [InlineData(false)]
    public void A_default_entity_is_gone_only_if_it_was_temporary_at_the_last_save(bool isStillTemporary)
    {
        Open();
        Store.GetEntityByID(Hut).IsTemporary = true;
        // This first save sees a temporary entity in both cases. SaveAndRestart saves once more,
        // and only that later save may decide.
        Player.Current.Save(true);
        Store.GetEntityByID(Hut).IsTemporary = isStillTemporary;

        SaveAndRestart();

        Assert.Equal(isStillTemporary, Store.GetEntityByID(Hut) == null);
    }

    [PlayTest]
    public void Storage_completion_size_and_a_rotation_of_zero_survive_a_restart()
    {
        Open();
        Store.AddEntityInStorage(Create("hut"), true);
        var site = EntityBase.Create(EntityDatabase.Get("hut"), new Vector3(-5, 0, 5), isComplete: false);
        site.GetData<ComponentMapObjectData>().MapSize = new(2, 1, 2);
        var id = site.ID;
        // Zero has to be stored as a value of its own and must not be taken for a rotation that
        // was never set.
        Store.GetEntityByID(Cart).ViewObjectRotation = Vector3.Zero;

        SaveAndRestart();

        Assert.Equal("hut", Assert.Single(Store.GetEntitiesInStorage()).ObjectName);
        Assert.False(Store.GetEntityByID(id).isComplete);
        Assert.Equal(new Vector3(2, 1, 2), Store.GetEntityByID(id).Size);
        Assert.Equal(Vector3.Zero, Store.GetEntityByID(Cart).ViewObjectRotation);
    }

    [PlayTest]
    public void A_place_that_no_map_has_and_an_id_for_defaults_lose_no_entity()
    {
        // The first place lies far off any map. The id 999 is odd, so its lowest bit marks it as a
        // default entity, although no designed one has that id.
        Open(profile: Profile("""{"v":5,"max":11,"list":[{"eId":24,"sId":2,"cm":{"MAP":{"px":9000000000,"pz":0.5}}},{"eId":999,"sId":2}]}"""));
        Assert.InRange(Store.GetEntityByID(24).ViewObjectPosition.Length(), 0, 100);
        SaveAndRestart();
        Assert.Equal("weed", Store.GetEntityByID(24).name);
        Assert.Equal("weed", Store.GetEntityByID(999).name);
    }

    [PlayTest]
    [InlineData("""{"eId":40,"sId":777,"cm":{"MAP":{"px":1}}}""", "list")]
    [InlineData("""{"eId":40,"sId":1,"cm":{"MAP":5}}""", "list")]
    [InlineData("""{"eId":40,"sId":1,"cm":{"MAP":{"px":NaN}}}""", "list")]
    [InlineData("""{"eId":40,"sId":1,"cm":{"MAP":{"x":1000000000,"y":1,"z":1000000000}}}""", "list")]
    [InlineData("""{"eId":40,"sId":1,"rooms":-1}""", "list")]
    [InlineData("\"nonsense\"", "list")]
    [InlineData("""{"eId":3,"!cc":{"Sign":7}}""", "unread")]
    [InlineData("""{"eId":24,"sId":1}""", "unread")]
    public void A_record_that_cannot_be_read_is_kept_and_the_others_load(string record, string keptUnder)
    {
        // The bad record stands between two good ones, so 26 shows that loading goes on after it
        // and 24 that what was read before is kept.
        Open(profile: Profile($$"""{"v":5,"max":11,"list":[{"eId":24,"sId":2},{{record}},{"eId":26,"sId":2}]}"""));

        // The second round starts from the save that the first one wrote, so a kept record must
        // neither get lost nor be doubled by being loaded and saved again.
        for (var start = 0; start < 2; start++)
        {
            Assert.True(Player.Current.Loaded);
            Assert.Equal(new SortedSet<ushort> { Hut, Weed, Cart, 24, 26 }, new SortedSet<ushort>(Store.GetEntities().ConvertAll(entity => entity.ID)));
            // In the case with two records for the id 24, the first one, a weed, wins over the
            // later hut.
            Assert.Equal("weed", Store.GetEntityByID(24).name);
            SaveAndRestart();
            Assert.Single(Saved.Get<JsonArray>(keptUnder), kept => Serializer.Serialize(kept) == record);
        }
        // The id 40 is the local id 20. It stays reserved while its record is kept, so that no new
        // entity takes it; otherwise the highest is 26, the local id 13.
        Assert.True(Store.MaxID > (record.Contains("\"eId\":40") ? 20 : 13));
    }

    [PlayTest]
    [InlineData("""{"v":5,"max":60000}""")]
    [InlineData("""{"v":5,"list":[{"eId":32766,"sId":2}]}""")]
    [InlineData("""{"v":5,"fid":[20000]}""")]
    public void An_impossible_number_in_a_profile_does_not_end_all_building(string profile)
    {
        Open(profile: Profile(profile));
        // The numbers reach beyond the 14 bits of a local id or use its last value, 32766 / 2 =
        // 16383, so simply counting on from them would leave no id to give.
        var ids = new HashSet<ushort>(Store.GetEntities().ConvertAll(static entity => entity.ID));
        for (var i = 0; i < 2; i++)
            Assert.True(ids.Add(EntityBase.Create(EntityDatabase.Get("hut"), new Vector3(-5, 0, 5 * i)).ID));
    }

    [PlayTest]
    public void An_entity_on_a_taken_cell_is_reported_and_stays()
    {
        var log = "";
        EngineLog.Written += (text, _, _) => log += text;

        // The weed is placed at 1.5, 0.5, where the designed hut stands.
        Open(profile: Profile("""{"v":5,"max":11,"list":[{"eId":20,"sId":2,"cm":{"MAP":{"px":1.5,"pz":0.5}}}]}"""));

        Assert.Contains("weed - 20 stands on a cell that is taken", log);
        Assert.NotNull(Store.GetEntityByID(20).ViewObject);
    }

    [PlayTest]
    public void Custom_components_keep_their_state_and_added_ones_their_data_too()
    {
        // No component is called Forgotten, so its state can only be carried along unread and
        // written back.
        Open(profile: Profile("""{"v":5,"list":[{"eId":9,"!cc":{"Forgotten":{"st":{"a":1}}}}]}"""));
        var designed = Store.GetEntityByID(Hut).GetCustomComponent<Sign>();
        (designed.Text, designed.Reads) = ("changed", 2);
        Store.GetEntityByID(Weed).AddComponent(new Sign { Text = "weeds", Reads = 3 });
        // A second component of the same type is refused, and the first keeps its data.
        Assert.False(Store.GetEntityByID(Weed).AddComponent(new Sign()));

        SaveAndRestart();

        designed = Store.GetEntityByID(Hut).GetCustomComponent<Sign>();
        var added = Store.GetEntityByID(Weed).GetCustomComponent<Sign>();
        // For the designed sign the text comes from the design again and only the state, Reads, is
        // saved. The added sign has no design behind it, so its text must be saved too.
        Assert.Equal(("welcome", 2), (designed.Text, designed.Reads));
        Assert.Equal(("weeds", 3, true), (added.Text, added.Reads, added.IsInitialized));
        Assert.Contains("\"Forgotten\":{\"st\":{\"a\":1}}", Saved.ToJson());
    }

    [PlayTest]
    public void Overriding_the_type_moves_the_entity_in_the_index_but_not_in_the_save()
    {
        Open();
        var entity = Create("weed");
        entity.EntityData = EntityDatabase.Get("cart");

        Assert.Contains(entity, Store.GetEntities(EntityDatabase.Get("cart")));
        Assert.DoesNotContain(entity, Store.GetEntities(EntityDatabase.Get("weed")));
        // The save keeps the number of the weed, 2, so the override does not outlast a restart by
        // itself.
        Assert.Equal(2, entity.FullSerialize().Get<int>("sId"));
    }

    [PlayTest]
    public void The_pass_of_each_second_goes_on_when_data_fails_or_destroys_entities()
    {
        Open();
        var ticker = Store.GetEntityByID(Hut).GetData<TickerData>();
        var before = ticker.Ticks;
        var doomed = Create("weed");
        // Destroys two entities while the pass is running over the data, its own entity among
        // them.
        doomed.GetData<TickerData>().OnTick = () =>
        {
            doomed.Destroy();
            Store.GetEntityByID(Cart).Destroy();
        };
        Create("weed").GetData<TickerData>().OnTick = () => throw new InvalidOperationException();

        Play.Wait(3);

        // One tick for each second: neither the removals nor the exception may skip or repeat the
        // hut.
        Assert.Equal(before + 3, ticker.Ticks);
        // What remains belongs to the hut, the designed weed and the weed that throws.
        Assert.Equal(3, ticker.Owner.Objects.Count);
    }

    [PlayTest]
    public void Entities_of_one_scene_are_not_saved_as_those_of_another()
    {
        Open();
        // The lake has no entities of its own, so a part for it in the profile could only hold
        // those of the farm.
        Content.Write("scenes/lake.yaml", "children: { Data: { SceneData: { key: lake } } }");
        SceneStore.Load("lake", additive: false);
        Play.Frames(2);

        Player.Current.Save(true);

        Assert.DoesNotContain("en_lake", Player.GetLastLoadedProfile().Keys);
    }

    [PlayTest]
    public void A_game_without_entities_still_tells_that_they_are_loaded()
    {
        var calls = 0;
        // Subscribed before the services start, so that the call cannot be missed.
        PlayerEntities.OnLoaded += _ => calls++;
        StartServices();
        StartPlayer();
        Play.Frames(5);
        Assert.Equal(1, calls);
    }

    [PlayTest]
    [InlineData("id: 1, type: weed", "7.5 0 7.5", "has the id 1 too")]
    [InlineData("id: 13000, type: weed", "7.5 0 7.5", "close to the last one")]
    [InlineData("id: 9, type: weed", "2.5 0 0.5", "stands on a cell of 'Hut'")]
    [InlineData("id: 9, type: weed", "7 0 7", "whole cells")]
    public void The_content_check_finds_badly_placed_entities(string fields, string place, string problem)
    {
        // Each case breaks one rule: an id used twice, an id near the end of the 14 bits, the
        // second cell of the hut, and a place that is not the middle of a cell, such as 7 instead
        // of 7.5.
        Open($"  Bad: {{ place: {{ at: {place} }}, DefaultEntity: {{ {fields} }} }}");
        Assert.Contains(ContentChecks.Run(), found => found.ToString().Contains(problem));
    }
}
