namespace Cloverfold.Tests;

public class SceneTests
{
    static readonly List<string> log = [];

    public class Guard : PlayerSceneManager.Awaiter
    {
        public override IEnumerator BeforeSceneLoad()
        {
            yield return null;
            Note("guard");
        }

        public override IEnumerator AfterProfileLoad() => throw new InvalidOperationException("asleep");
    }

    [PlayTest]
    public void Passing_into_another_scene_takes_the_profile_along()
    {
        const string farm = "scenes/farm.yaml", mine = "scenes/mine.yaml";
        Content.Open(farm, "children: { Farm: { SceneData: { key: farm } } }", mine, "children: { Mine: { SceneData: { key: mine } } }",
            "manager.yaml", """
                PlayerSceneManager:
                  awaiters: [ !SceneTests.Guard ]
                  scenes: [ { Name: farm }, { Name: mine } ]
                  rememberLastRoom: true
                """);
        Begin();
        Assert.Equal(("farm", true), (PlayerSceneManager.ActiveScene.Name, PlayerSceneManager.IsMainScene()));
        (Purse.Current.Coins, Purse.Current.Found) = (5, 1);

        // A tutorial that refuses saves must not undo what happened in the scene that is left.
        Player.CanSave += (ref bool canSave) =>
        {
            canSave = false;
            return "tutorial";
        };
        PlayerSceneManager.OnLoadBegin += (name, isChanging) =>
        {
            Note($"begin {name} {isChanging}");
            return null;
        };
        PlayerSceneManager.OnLoadBegin += (_, _) => throw new InvalidOperationException("lost");
        PlayerSceneManager.OnLoadEnd += name => Note("end " + name);
        log.Clear();
        var load = PlayerSceneManager.Load("mine");
        Assert.Same(load, PlayerSceneManager.Load("farm"));
        WaitForLoad();
        Assert.Equal(["begin mine True BeforeSceneLoad", "guard BeforeSceneLoad", "end mine AfterProfileLoad"], log);
        Assert.Equal(["mine"], [.. Loaded()]);
        Assert.Equal((5, 0), (Purse.Current.Coins, Purse.Current.Found));

        Purse.Current.Found = 2;
        Player.Current.Save(true);
        PlayerSceneManager.Load("farm");
        WaitForLoad();
        Assert.Equal(1, Purse.Current.Found);
        PlayerSceneManager.Load("mine");
        WaitForLoad();
        Assert.Equal(2, Purse.Current.Found);
        Player.Current.Save(true);

        // The next start opens the scene that was left.
        EngineObject.DestroyNow(Player.Current.SceneObject);
        EngineObject.DestroyNow(PlayerSceneManager.Instance.SceneObject);
        SceneStore.UnloadAsync(SceneStore.Find("mine"));
        Play.Frames(2);
        Begin();
        Assert.Equal(("mine", 2), (PlayerSceneManager.ActiveScene.Name, Purse.Current.Found));
    }

    [PlayTest]
    public void A_manager_without_scenes_stays_ready()
    {
        var errors = new List<string>();
        EngineLog.Written += (text, _, _) => errors.Add(text);
        new SceneObject("Manager").Add<PlayerSceneManager>();
        new SceneObject("Player").Add<Player>();
        Play.Frames(3);
        Assert.Equal(["Unable to find scene with name "], errors);
        Assert.False(PlayerSceneManager.IsLoading);
    }

    [PlayTest]
    [InlineData("mine", "Path")]
    [InlineData("cellar", "OtherGate")]
    [InlineData("farm", null)]
    [InlineData("moon", null)]
    public void Passages_show_the_way(string to, string expected)
    {
        Content.Open("settings/SceneConnectionSettings.yaml", """
            !SceneConnectionSettings
            connections: [ { from: mine, to: farm }, { from: farm, to: town }, { from: cellar, to: town }, { from: cellar, to: well }, { from: well, to: mine } ]
            """, "scenes/farm.yaml", """
            children:
              Farm: { SceneData: { key: farm } }
              Gate: { SceneConnectionData: { scenes: [ { SceneName: town, Condition: !SceneTests.Never } ] } }
              OtherGate: { SceneConnectionData: { sceneNameDefault: town } }
              Path: { SceneConnectionData: { sceneNameDefault: well, scenes: [ { SceneName: mine } ] } }
            """);
        var changes = 0;
        SceneConnectionData.OnChanged += () => changes++;
        SceneStore.Load("farm");
        Assert.Equal("", Content.Told);
        Assert.Equal(3, changes);
        var passage = SceneConnectionData.PathfindNext(to);
        Assert.Equal(expected, passage == null ? null : passage.ObjectName);
    }

    public class Never : Condition
    {
        protected override void OnInit() { }
        protected override void OnDeInit() { }
    }

    static void Begin()
    {
        AssetStore.Load<SceneObject>("manager").Clone(null).KeepAcrossScenes();
        new SceneObject("Player").Add<Player>().SceneObject.KeepAcrossScenes();
        Assert.Equal("", Content.Told);
        Play.Frames(1);
        WaitForLoad();
    }

    static void WaitForLoad()
    {
        while (PlayerSceneManager.IsLoading)
            Play.Frames(1);
        Assert.Equal(PlayerSceneManager.LoadingPhase.Loaded, PlayerSceneManager.Phase);
        Assert.True(Player.Current.Loaded);
    }

    static IEnumerable<string> Loaded()
    {
        foreach (var scene in SceneStore.Loaded)
            if (scene.Name.Length > 0)
                yield return scene.Name;
    }

    static void Note(string what) => log.Add($"{what} {PlayerSceneManager.Phase}");
}
