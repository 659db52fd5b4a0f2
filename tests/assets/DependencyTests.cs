/*
 * Checks that the assets named by labels are registered before the profile is read, and released
 * once it no longer needs them. Small assets write their registration to a shared log, in which
 * the reading of the profile is noted too, so one list shows the whole order. The labels come from
 * the default provider, the saved profile and the scene data.
 */
namespace Cloverfold.Tests;

public class DependencyTests
{
    static readonly List<string> log = [];

    [PlayTest]
    public void What_the_profile_needs_is_there_before_it_is_read()
    {
        Content.Open("catalogue.yaml", "!ContentCatalogue { labels: { always: [ one, both ], saved: [ both, late ], wrong: [ nothing ], scene: [ mill ] } }",
            "settings/DependencyResolver.yaml", "!DependencyResolver { providers: [ !DefaultDependenciesProvider { defaultLabels: [ always ] }, !PlayerDependenciesProvider {} ] }",
            "one.yaml", "!Register {}", "both.yaml", "!Register { priority: High }", "late.yaml", "!Register {}", "mill.yaml", "!Register {}",
            "scenes/farm.yaml", "children: { Data: { SceneData: { key: farm, serializedData: { dpds: !PlayerDependencies.DependencyData { addedToProfile: [ scene ] } } } } }");
        SceneStore.Load("farm");
        var progress = new List<float>();
        DependencyResolver.OnProgress += progress.Add;
        Player.OnBeforeLoad += (_, _) => log.Add("read");
        var player = StartPlayer(new() { ["sver"] = "2", ["dpds"] = """{"req":["saved"]}""", ["dpds_farm"] = """{"req":["always"]}""" });
        // "both" has high priority and comes first; it stands under two labels but is registered
        // once. The four assets belong to three labels, and the progress runs in thirds.
        Assert.Equal(["+both", "+one", "+mill", "+late", "read"], log);
        Assert.Equal([1 / 3f, 2 / 3f, 1], progress);

        // From now on the profile needs the labels that the scene added, and no longer those that were removed.
        log.Clear();
        // Dropping "saved" releases "late" but not "both", because the default label "always"
        // still needs that one.
        PlayerDependencies.Current.RemoveGlobalDependency("saved");
        player.Save(true);
        SceneStore.Load("farm");
        Restart();
        Assert.Equal("""{"req":["scene"]}""", Player.GetLastLoadedProfile()["dpds"]);
        Assert.Equal(["-late", "read"], log);
    }

    public class Register : DataAsset, IRegistrable
    {
        public Delay.Priority priority;

        Delay.Priority IRegistrable.GetRegisterPriority => priority;
        void IRegistrable.Register() => log.Add("+" + ObjectName);
        void IRegistrable.Unregister() => log.Add("-" + ObjectName);
    }
}
