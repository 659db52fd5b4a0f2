/*
 * Checks that profiles saved by older versions survive an update. Most of the work runs through
 * StartFromOldProfile, which saves the running game, edits the stored key-value profile and starts
 * again, so that the update steps act on the edited data. The tests then compare the farm with
 * what they noted before the restart. Two further tests call the legacy code without a restart:
 * one binds an adapter to a delivery building, the other converts a small JSON record in place.
 */
using static Cloverfold.Tests.TestFarm;

namespace Cloverfold.Tests;

public class UpdateTests
{
    static readonly string Target = $"TargetVersion: \"{GameVersion.Current}\"";

    /// <summary>Saves the game, makes its profile one of version 0.1, and starts again.</summary>
    static void StartFromOldProfile(Action<Dictionary<string, string>> change = null)
    {
        // The running game must be written first, because the dictionary is filled from the stored
        // profile. The change runs after "ver" is set and can therefore replace it, as the
        // beginner's test does with "1.0". The edited profile has to be back in PlayerPrefs before
        // the game starts again.
        Player.Current.Save(true);
        var profile = new Dictionary<string, string>();
        PlayerProfileLocal.LoadFromPrefs(profile, null, "data_0");
        profile["ver"] = "0.1";
        change?.Invoke(profile);
        PlayerProfileLocal.SaveToPrefs(profile, null, "data_0");
        PlayerPrefs.Save();
        Valley.StartAgain();
    }

    [PlayTest(WithGameContent = true)]
    public void An_update_keeps_the_farm_of_a_beginner()
    {
        Farm.Open(level: 2);
        var coins = Farm.Owned("coin");
        Farm.Give("coin", 123);
        var newPlace = Valley.Find("cottage").Position;
        StartFromOldProfile(static profile => profile["ver"] = "1.0");
        Assert.Equal((2, coins + 123), (Player.Current.level, Farm.Owned("coin")));

        // The player may have built where the cottage of a new game stands, or its junk heap.
        Assert.NotEqual(newPlace, Valley.Find("cottage").Position);
        // The places are taken after the update and compared after a reopening, so an update that
        // moved things again on the next start would fail here.
        var places = Places();
        Valley.Reopen();
        Assert.Equal(places, Places());

        static List<(ushort, Vector3)> Places() => PlayerEntities.Current.GetEntities()
            .FindAll(static entity => entity.IsDefault && entity.GetData<ComponentMapObjectData>() is { IsDynamic: false })
            .ConvertAll(static entity => (entity.ID, entity.Position));
    }

    [PlayTest(WithGameContent = true)]
    public void An_update_mends_the_valley_of_an_old_profile_and_brings_the_present_for_its_version()
    {
        Farm.Open(level: 5);
        // Asks for more than one owned entity because the second area loses its first entity while
        // its second one serves as garbage.
        var locked = AreaManager.Instance.Areas.FindAll(area => !area.Unlocked && area.OwnedEntities.Length > 1);
        var (builtOn, cleared, untouched) = (locked[0].Index, locked[1].Index, locked[2].Index);
        // The first area gets a bench and the second loses an entity; these traces of play must
        // open both areas. The third area gets neither and must stay locked.
        EntityBase.Create(Valley.Type("bench"), locked[0].Center);
        EntityBase.Create(Valley.Type("street-lamp"), new Vector3(70.5f, 0, 0.5f));
        PlayerEntities.Current.GetEntityByID(locked[1].OwnedEntities[0]).Destroy();
        var (inOpenLand, inLockedLand) = (locked[1].OwnedEntities[1], locked[2].OwnedEntities[0]);
        var gems = Farm.Owned("gem");
        // Of the listed garbage, the entity in the area that gets opened must go, while the one in
        // land that stays locked must remain. The old version 0.1 meets the upper limit of the
        // first compensation but lies below the 0.2 of the second, so 7 gems are due and not 107.
        var repairs = Lessons.Template($$"""
            VCValidateAreas: { {{Target}} }
            VCValidateGarbage: { {{Target}}, newGarbageIds: [ {{inOpenLand}}, {{inLockedLand}}, 65000 ] }
            VCFixMapBorders: { {{Target}} }
            VCCompensation:
              Compensations:
                - { FromVersionMax: "0.1", Message: about_line, Compensation: [ gem 7 ] }
                - { FromVersionMin: "0.2", FromVersionMax: "9.0", Message: about_line, Compensation: [ gem 100 ] }
            """);
        // The steps have to outlive the scene change, since they act during the restart that
        // follows.
        repairs.Clone(null, active: true).KeepAcrossScenes();

        StartFromOldProfile();

        Assert.Equal((true, true, false), (AreaManager.GetUnlocked(builtOn), AreaManager.GetUnlocked(cleared), AreaManager.GetUnlocked(untouched)));
        Assert.Null(PlayerEntities.Current.GetEntityByID(inOpenLand));
        Assert.NotNull(PlayerEntities.Current.GetEntityByID(inLockedLand));
        Assert.All(Valley.All("street-lamp"), lamp => Assert.True(Map.IsWithinMapBorders(lamp.Position, Vector3.One, false)));
        // The gems are already there before "Accept" is tapped. The same sum after reopening shows
        // that the present is not given twice.
        Assert.Equal(gems + 7, Farm.Owned("gem"));
        Play.WaitFor("Compenstation".Localize());
        Play.Wait(0.5f);
        Play.Look("compensation");
        Play.Tap("Accept".Localize());
        Play.Wait(1);

        Valley.Reopen();
        Assert.Equal(gems + 7, Farm.Owned("gem"));
    }

    [PlayTest(WithGameContent = true)]
    public void An_old_profile_keeps_its_repaired_building()
    {
        Farm.Open(level: 5);
        var mill = Valley.Find("windmill");
        Assert.False(mill.GetData<ComponentRepairableData>().IsRepaired);
        var record = $$"""{"eId":{{mill.ID}},"sId":{{mill.EntityData.ID}},"r":true}""";
        new SceneObject("Converter", typeof(LegacyConverter)).KeepAcrossScenes();

        StartFromOldProfile(profile =>
        {
            // Without "en_valley" the old list under "en" is what tells of the mill. The mill was
            // saved unrepaired, so a repaired one afterwards must come from "r":true in that
            // record.
            profile.Remove("en_valley");
            (profile["sver"], profile["en"]) = ("0", $$"""{"v":5,"list":[{{record}}]}""");
        });

        Assert.True(Valley.Find("windmill").GetData<ComponentRepairableData>().IsRepaired);
    }

    [PlayTest(WithGameContent = true)]
    public void Only_deliveries_with_an_invalid_request_are_reset()
    {
        Farm.Open(level: 20);
        Valley.OpenAllLand();
        var post = Valley.Find<EntityDelivery>("round-post");
        ComponentRepairable.MakeRepaired(post);
        Play.Wait(1);
        var resets = 0;
        DeliveryController.OnReset += _ => resets++;
        void Bind() => new SceneObject("View", typeof(LegacyAdapter)).Get<LegacyAdapter>().Init(post, post.EntityData);

        Bind();
        Assert.Equal(0, resets);
        var invalid = post.Requests[0];
        // An index equal to the length is the first one outside: with 3 targets, 0 to 2 are valid
        // and 3 is not.
        invalid.questGiver = (sbyte)post.DeliveryTargets.Length;
        Bind();

        Assert.Equal(1, resets);
        Assert.DoesNotContain(invalid, post.Requests);
    }

    [PlayTest]
    public void A_legacy_record_that_cannot_be_converted_stays_as_it_is()
    {
        Open();
        // The four records are a "cm" that is text, a missing "cm", a building that is not
        // repaired, and a "cm" that already holds other data.
        var saved = JsonObject.FromJson("""{"list":[{"r":true,"cm":"cut"},{"r":true},{"r":false},{"r":true,"cm":{"MAP":{},"Repairable":{"rtm":5}}}]}""");

        LegacyConverter.LegacyParser(Store, saved);

        const string repaired = """ "Repairable":{"isr":true,"rtm":0} """;
        // The first and third records stay untouched. The second gains a "cm", and the fourth
        // keeps its MAP while the old rtm of 5 gives way to the new Repairable entry. The spaces
        // just set the braces apart and are removed before comparing.
        var expected = $$$"""{"list":[{"r":true,"cm":"cut"},{"r":true,"cm":{ {{{repaired}}} }},{"r":false},{"r":true,"cm":{"MAP":{}, {{{repaired}}} }}]}""";
        Assert.Equal(expected.Replace(" ", ""), saved.ToJson());
    }
}
