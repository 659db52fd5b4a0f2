namespace Cloverfold.Tests;

public class PromotionTests
{
    static List<string> OpenedLinks => ((HeadlessWindow)App.Window).OpenedLinks;

    static JsonObject Config(params string[] games) => JsonObject.FromJson($$"""{"data":[{{string.Join(',', games)}}]}""");

    static string Game(int id, int weight, string more = "") => $$"""
        {"game_id":{{id}},"name":"G{{id}}","percent":{{weight}},{{more}}
        "files":[{"filecode":"icon{{id}}","percent":1,"type":"1"},{"filecode":"banner{{id}}","percent":1},{"filecode":"../out{{id}}","percent":1}]}
        """;

    /// <summary>A router whose games have all their pictures in the cache.</summary>
    static BannerRouter StartRouter(params string[] games)
    {
        StartServices();
        StartPlayer();
        var router = new SceneObject("Router").Add<BannerRouter>();
        router.Deserialize(Config(games));
        for (var id = 1; router.GetGame(id) is { } game; id++)
            foreach (LoadedPromo picture in game.NotLoadedPromos())
            {
                var saving = picture.Save(Texture.Create(60, 51));
                TestServer.WaitUntil(() => saving.IsCompleted);
            }
        router.CheckAnyLoaded();
        return router;
    }

    [PlayTest]
    public void Games_are_picked_by_weight_and_the_one_shown_last_waits()
    {
        var router = StartRouter(Game(1, 100), Game(2, 100), Game(3, 50));
        Dice.Seed(3);
        var picks = new int[4];
        for (var i = 0; i < 1000; i++)
        {
            for (var id = 1; id <= 3; id++)
                router.GetGame(id).LastShownTime = id;
            BannerRouter.GetRandomBanner(out var game, out var picture);
            Assert.Equal(("banner" + game.GameID, Clocks.time), (picture.Name, game.LastShownTime));
            picks[game.GameID]++;
        }
        // The first takes 100 of the 187.5 that can be reached.
        Assert.InRange(picks[1], 490, 580);
        Assert.Equal(0, picks[3]);
    }

    [PlayTest]
    public void The_cache_holds_only_plain_names_and_drops_damaged_and_unlisted_pictures()
    {
        var router = StartRouter(Game(1, 100, "\"store_link\":\"mailto:a@b.example\","), Game(2, 100));
        Assert.Equal(4, Directory.GetFiles(AppFiles.DataFolder, "*.ra2", SearchOption.AllDirectories).Length);
        BannerRouter.GetBanner("G1", out var game, out var picture);
        var texture = Post.Await(((LoadedPromo)picture).GetTextureAsync());
        Assert.Equal((60, 51), (texture.Width, texture.Height));
        BannerRouter.Click(game, picture);
        Assert.Empty(OpenedLinks);

        File.WriteAllBytes(picture.FullPath, [.. new byte[4000], 255, 255, 255, 255]);
        Assert.Null(Post.Await(((LoadedPromo)picture).GetTextureAsync()));
        Assert.Equal([picture], game.NotLoadedPromos());

        router.Deserialize(Config());
        Assert.NotNull(router.GetGame(2));
        router.Deserialize(Config(Game(1, 100)));
        Assert.Equal([LoadedBase.BasePath + "icon1.ra2"], Directory.GetFiles(LoadedBase.BasePath));
        Assert.True(game.Clicked);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tapped_and_installed_game_pays_three_gems_once()
    {
        using var server = Post.Serve();
        Valley.Open();
        TestServer.WaitUntil(static () => BannerRouter.Initialized);
        Assert.Equal(6, Directory.GetFiles(LoadedBase.BasePath).Length);
        // From here on the cache alone supplies the pictures.
        server.Real.ContentFolder = null;
        Play.Wait(14);
        Post.WaitFor("95-stamp/Stamp");
        Play.Wait(1);
        Play.Look("stamp");
        Play.Tap("95-stamp/Stamp");
        var page = Assert.Single(OpenedLinks);
        Play.MoveTo(new Vector2(400, 300));
        Play.Wait(8);
        Assert.False(Play.Shows("95-stamp/Stamp"));

        WindowBase.Open<UISettingsInterface>();
        Play.Tap("Other valleys");
        var seen = new HashSet<string>();
        for (var picture = Play.WaitFor("Banner/Picture").Get<TextureImage>(); seen.Count < 4; Play.Tap("Forward"))
        {
            Play.Wait(0.4f);
            TestServer.WaitUntil(() => picture.Texture != null);
            if (seen.Add(picture.Texture.ObjectName))
                Play.Look(picture.Texture.ObjectName);
        }
        Play.Tap("More");
        Play.WaitFor("Get the game");
        Play.Wait(0.6f);
        Post.Look("invitation");
        GUIManager.Instance.CloseAllWindows(false);

        var gems = PlayerItems.Current.Gems.Count;
        foreach (var id in new[] { 1, 2 })
            Post.Await(NetworkManager.SimplePostRequest($"{server.Address}store/{id}"));
        Post.WaitFor("A present");
        Play.Wait(0.6f);
        Play.Look("reward");
        Play.WaitFor("Thank you for trying " + BannerRouter.Instance.GetGame(page[^1] - '0').Name);
        Play.Tap("Take");
        Assert.Equal(gems + 3, PlayerItems.Current.Gems.Count);

        Valley.StartAgain();
        foreach (var id in new[] { 1, 2 })
            BannerRouter.Click(BannerRouter.Instance.GetGame(id), new LoadedPromo());
        Assert.False(Post.Await(BannerReward.TryReward([BannerRouter.Instance.GetGame(1), BannerRouter.Instance.GetGame(2)], BannerRouter.Instance.InstallRewards)));
    }

    [PlayTest]
    public void An_icon_takes_its_turn_in_a_box_as_often_as_the_ad_table_allows()
    {
        Content.Open(AdTagLoader.FileName + ".csv", "tag,level,views,audience,versions,comment\nicon,0,3,,");
        var router = StartRouter(Game(1, 100));
        var hub = new SceneObject("Ads").Add<AdsVantor>();
        hub.LoadSetup(false);
        TestServer.WaitUntil(static () => AdsVantor.GetTag("icon") != null);
        var icon = Written.Object("""
            Canvas: {}
            children:
              Box:
                rect: { at: 400 300, size: 100 100 }
                ButtonsBox: { _buttons: [ Box/Icon/BannerRotatingButton ], timer: 3, delayHidden: 2 }
                children: { Icon: { TextureImage: {}, Button: {}, BannerRotatingButton: { img: Box/Icon, actionId: icon } } }
            """).Transform.Find("Box/Icon").SceneObject;
        for (var left = 2; left > 0; left--)
        {
            TestServer.WaitUntil(() => icon.ActiveSelf);
            Assert.Equal((60, left), (icon.Get<TextureImage>().Texture.Width, AdsVantor.GetLeftCount("icon")));
            TestServer.WaitUntil(() => !icon.ActiveSelf);
        }

        // The only game left has no pictures yet, and that of the last turn does not come back.
        router.Deserialize(Config(Game(2, 100)));
        Play.Wait(10);
        Assert.Equal((false, 1), (icon.ActiveSelf, AdsVantor.GetLeftCount("icon")));
        AdsVantor.DecLeftCount("icon");
        Assert.False(icon.Get<BannerRotatingButton>().IsReady());
    }
}
