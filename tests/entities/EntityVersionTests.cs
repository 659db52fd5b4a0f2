/*
 * Checks the steps that adapt a saved game of an older version to the current design. OpenOldGame
 * puts the reactor components under test into the scene and opens it with a profile of version
 * 0.1, so they act while the game loads; the tests then compare the entities with the design and
 * the saved records. At writes such a record.
 */
using static Cloverfold.Tests.TestFarm;

namespace Cloverfold.Tests;

public class EntityVersionTests
{
    static readonly string Target = $"\"{GameVersion.Current}\"";

    static void OpenOldGame(string reactor, string entities) => Open("  Reactor: " + reactor, Profile($$"""{"v":5,"max":20,"list":[{{entities}}]}""", "0.1"));

    /// <summary>
    /// Invariant formatting keeps the decimal point in every culture; a comma would break the JSON.
    /// The space between the closing braces is needed, because three in a row would be read as the
    /// end of an inserted value.
    /// </summary>
    static string At(int id, int type, float x, float z) => FormattableString.Invariant($$$"""{"eId":{{{id}}},"sId":{{{type}}},"cm":{"MAP":{"px":{{{x}}},"pz":{{{z}}} }} }""");

    [PlayTest]
    public void A_freed_area_stores_buildings_and_destroys_weeds()
    {
        // The box reaches 6 from its middle, so the hut with the id 20 at x 7.5 lies outside and
        // stays. Inside, the designed hut goes into storage, the weed is destroyed and the cart is
        // spared by the list.
        OpenOldGame($"{{ HitBox: {{ Size: 12 0 12 }}, VCFreeArea: {{ TargetVersion: {Target}, Collider: Reactor, EntitiesToIgnore: [ things/Cart ], CategoriesToDestroy: [ weeds ] }} }}",
            At(20, 1, 7.5f, 0.5f));

        // The hidden root appears where the weed stood, after the area was cleared.
        Assert.Equal<int>([Cart, 20, Root], Store.GetEntities().ConvertAll(entity => (int)entity.ID));
        Assert.Equal("hut", Assert.Single(Store.GetEntitiesInStorage()).ObjectName);
    }

    [PlayTest]
    public void Default_entities_go_back_to_their_places_and_change_their_state()
    {
        OpenOldGame("{ VCResetEntities: { Packs: [ { AnyVersion: true, mode: false, Categories: [ houses ] } ] },"
            + " VCResetStates: { Packs: [ { AnyVersion: true, mode: false, Categories: [ houses ], stateTo: IDLE },"
            + " { AnyVersion: true, mode: false, Categories: [ weeds ], stateTo: IDLE, minLevel: 10 } ] } }",
            At(Hut, 1, 7.5f, 7.5f) + "," + At(20, 1, -7.5f, 7.5f));

        Assert.Equal(new Vector3(1.5f, 0, 0.5f), Store.GetEntityByID(Hut).Position);
        // This hut is in the same category but was built by the player, so it has no designed
        // place to return to.
        Assert.Equal(new Vector3(-7.5f, 0, 7.5f), Store.GetEntityByID(20).Position);
        // The weed keeps its state because the second pack asks for level 10.
        Assert.Equal((EntityState.IDLE, EntityState.NONE), (Store.GetEntityByID(Hut).CurrentEntityState, Store.GetEntityByID(Weed).CurrentEntityState));
    }

    [PlayTest]
    public void A_new_default_entity_gives_way_to_what_the_player_built()
    {
        OpenOldGame("{ VCRepositionEntities: { Packs: [ { AnyVersion: true, Categories: [ weeds ] } ] } }", At(20, 2, 5.5f, 5.5f));

        var weed = Store.GetEntityByID(Weed);
        Assert.Equal(new Vector3(5.5f, 0, 5.5f), Store.GetEntityByID(20).Position);
        // The player's weed keeps its cell, and the designed one ends up exactly one cell beside
        // it. The map must know the new place as well.
        Assert.Equal(1, Vector3.Distance(weed.Position, Store.GetEntityByID(20).Position));
        Assert.Same(weed.GetViewComponent<MapObject>(), Map.Instance[weed.Position].GetObject());
    }

    [PlayTest]
    public void A_saved_entity_moves_from_the_global_part_to_a_scene_part_that_did_not_exist()
    {
        var profile = Profile("", "0.1");
        // The hut is stored in the global part, under its id with the global flag set.
        profile["en"] = $$"""{"v":5,"list":[{{At(EntityID.SetGlobal(Hut, true), 1, 7.5f, 7.5f)}}]}""";

        Open($"  Reactor: {{ VCUpdateEntityStorage: {{ TargetVersion: {Target}, movedEntities: [ {{ SceneKey: farm, Entities: [ things/Hut ] }} ] }} }}", profile);

        // Exactly one hut at the saved place: it was neither lost nor joined by a fresh one from
        // the design.
        Assert.Equal(new Vector3(7.5f, 0, 7.5f), Assert.Single(Store.GetEntities<House>(house => house.name == "hut")).Position);
    }

    [PlayTest]
    public void The_tidy_up_condition_counts_removed_entities_but_not_an_unloaded_game()
    {
        Open();
        var condition = new ConditionDefaultEntitiesRemoved();
        StoredFields.FromJson("""{"defaultEntities":["things/Hut","things/Weed","things/Cart"],"minAmount":2}""", condition);
        condition.Init();

        Store.GetEntityByID(Cart).Destroy();
        // One of two removals is done, and the description points to the weed although the hut is
        // listed first.
        Assert.True(ConditionDefaultEntitiesRemovedDescription.TryGetEntity(condition, out var next) && next.ID == Weed);
        // The condition lives on through the restart. If entities that are merely not loaded
        // counted as removed, it would already be true.
        SaveAndRestart();
        Assert.False(condition.IsTrue);

        Store.GetEntityByID(Hut).Destroy();
        Assert.True(condition.IsTrue);
    }
}
