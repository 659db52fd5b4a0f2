using System.Net;

namespace Cloverfold.Tests;

public class StatisticsTests
{
    const string Stat = "stat.php";

    [PlayTest]
    public void The_analytics_platform_gets_early_events_in_order_under_its_own_names()
    {
        var lines = Recorded.Service("analytics");
        StartServices();
        StartHub("LOGIN, LEVEL, EVENT, REVENUE, AD_REVENUE_D1, GEM");
        Statistics.PlayerLevel = 5;
        Statistics.SetEvent(StatEvent.LOGIN, new StatParameter("day", "12"));
        Statistics.SetEvent(StatEvent.LOGIN);
        Statistics.SetEvent(StatEvent.LEVEL, "5");
        Statistics.SetEventPayment(StatPurchaseEvent.inapp_valid, "EUR", 4.5f);
        Assert.Empty(lines);
        Play.Frames(3);
        Statistics.SetEvent(StatEvent.EVENT, "BUY_Farm", "Farm_3");
        Statistics.SetEvent(StatEvent.EVENT);
        Statistics.SetEvent(StatEvent.AD, "not listed");
        Statistics.SetEvent(StatEvent.GEM, "a", "b", "c");
        Statistics.SetEvent(StatEvent.REVENUE, new StatParameterDouble("value", 2.5));
        Statistics.SetEvent(StatEvent.AD_REVENUE_D1, new StatParameterLong("level", 3));
        Statistics.SetEventPayment("gift", "box", 1);
        Assert.Equal(
        [
            "LOGIN login_day=12 login_level=5", "DAY_12", "LOGIN", "LEVEL level_value=5 level_level=5", "level_got_5",
            "purchase currency=EUR value=4.5 level=5", "BUY_Farm buy_farm_value=Farm_3 buy_farm_level=5",
            "GEM gem_value=a gem_source=b gem_parameter_0=c gem_level=5", "ad_impression value=2.5", "AD_REVENUE_D1 level=3",
            "gift content_type=box price=1",
        ], lines);
    }

    [PlayTest]
    public void A_handler_that_throws_reaches_neither_the_caller_nor_the_next_handler()
    {
        var lines = Recorded.Service("analytics");
        var errors = Recorded.Errors();
        StartServices();
        StartHub("GEM");
        Play.Frames(3);
        Statistics.SetEvent(StatEvent.GEM, new StatParameter[] { null });
        Statistics.SetEvent(StatEvent.GEM);
        Assert.Single(errors);
        Assert.Equal(["GEM"], lines);
    }

    [PlayTest(WithGameContent = true)]
    public void A_game_without_addresses_logs_its_first_start_and_levels_and_opens_no_connection()
    {
        var lines = Recorded.Service("analytics");
        var errors = Recorded.Errors();
        Valley.Open();
        Player.Current.level = 2;
        GameLoop.Pause(true);
        GameLoop.Pause(false);
        Play.Wait(5);
        Assert.Equal("FIRST", lines[0]);
        Assert.Contains("LEVEL level_value=2 level_level=2", lines);
        Assert.Equal("{\"h\":[]}", PlayerPrefs.GetString("stat"));
        Assert.Empty(errors);
        Assert.DoesNotContain(AppDomain.CurrentDomain.GetAssemblies(), assembly => assembly.GetName().Name == "System.Net.Sockets");
    }

    [PlayTest]
    public void Events_leave_in_batches_of_twenty_after_a_quiet_time()
    {
        using var server = new TestServer();
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        StartServices();
        StartHub("GEM");
        Statistics.PlayerLevel = 7;
        for (var i = 0; i < 45; i++)
        {
            Statistics.SetEvent(StatEvent.GEM, $"say \"{i}\"", new StatParameter("n", "é"));
            FrameTime.UtcNow += TimeSpan.FromSeconds(200);
            Play.Wait(0.2f);
        }
        Assert.Empty(server.Requests(Stat));

        FrameTime.UtcNow += TimeSpan.FromSeconds(101);
        TestServer.WaitUntil(() => server.Received("event").Count == 20);
        Statistics.SendEvents();
        Statistics.SendEvents();
        TestServer.WaitUntil(() => server.Received("event").Count == 45);
        Assert.Equal(3, server.Requests(Stat).Count);
        Assert.Equal("GEM say \"44\" n:é (level 7)", server.Received("event")[^1]);
        Assert.EndsWith("]]" + new string(' ', 99), WebUtility.UrlDecode(server.Requests(Stat)[0].Split('&')[1]));
    }

    [PlayTest]
    [InlineData("500")]
    [InlineData("cut off")]
    public void Unsent_events_are_bounded_and_leave_at_the_next_start(string fault)
    {
        using var server = new TestServer();
        server.Break(Stat, fault);
        StartServices();
        var hub = StartHub("GEM");
        var handle = hub.Get<StatisticsHandleVantor>();
        for (var i = 0; i < StatisticsHandleVantor.MaxPending + 5; i++)
            Statistics.SetEvent(StatEvent.GEM, i.ToString());
        Statistics.SendEvents();
        TestServer.WaitUntil(() => server.Requests(Stat).Count > 0 && handle.Serialize().Get<JsonArray>("p").Count == StatisticsHandleVantor.MaxPending);
        GameLoop.Pause(true);
        handle.Deserialize([]);
        EngineObject.DestroyNow(hub);
        GameLoop.Pause(false);

        server.Mend();
        StartHub("GEM");
        TestServer.WaitUntil(() => server.Received("event").Count == 20);
        // The five oldest were dropped, and the failed batch went to the end.
        Assert.StartsWith("GEM 25 ", server.Received("event")[0]);
    }

    [PlayTest]
    public void A_damaged_saved_text_does_not_stop_the_hub()
    {
        var lines = Recorded.Service("analytics");
        PlayerPrefs.SetString("stat", "{\"h\":[{\"__k\":1e+-");
        StartServices();
        StartHub("GEM");
        Statistics.SetEvent(StatEvent.GEM);
        Play.Frames(3);
        Assert.Equal(["GEM"], lines);
    }

    [PlayTest]
    public void A_selected_device_uploads_early_errors_and_wanted_messages_until_it_is_told_to_stop()
    {
        using var server = new TestServer();
        server.Real.LogSources = (int)LogSource.Ads;
        StartServices();
        StartHub("");
        for (var i = 0; i < 300; i++)
            EngineLog.Error("early " + i);
        EngineLog.Warning("not an error");
        TestServer.WaitUntil(() => server.Received("log").Count == 255);
        Assert.True(Statistics.isFirstWaveLog);

        GlobalLog.Send("unwanted", LogSource.Core);
        GlobalLog.Send("wanted", LogSource.Ads, LogLevel.Warning);
        TestServer.WaitUntil(() => server.Received("log").Count == 256);
        Assert.Equal("level: Warning\r\nMessage: Ads:  wanted\r\nTrace: \r\n", server.Received("log")[^1]);

        server.Real.LogSources = null;
        Task.Run(() => EngineLog.Error("from another thread"));
        TestServer.WaitUntil(() => !Statistics.isFirstWaveLog);
        Assert.Equal(257, server.Received("log").Count);
    }

    [PlayTest]
    [InlineData(200, "", "False")]
    [InlineData(500, "", "False")]
    [InlineData(200, "ftp://x\n3", "False True")]
    [InlineData(200, "http://127.0.0.1:1/", "False True")]
    [InlineData(200, "http://127.0.0.1:1/\n3", "False True")]
    public void Any_other_answer_of_the_log_server_switches_the_capture_off(int status, string answer, string expected)
    {
        using var server = new TestServer();
        server.Answer("index5.php", status, answer);
        var raised = new List<bool>();
        Statistics.OnFirstWave += raised.Add;
        StartServices();
        StartHub("");
        TestServer.WaitUntil(() => raised.Count > 0);
        Assert.Equal(expected, string.Join(' ', raised));
        Assert.False(Statistics.isFirstWaveLog);
    }

    [PlayTest]
    public void A_log_upload_holds_no_password_no_token_no_sign_in_code_and_no_saved_game()
    {
        using var server = new TestServer();
        server.Real.LogSources = (int)LogSource.Network;
        server.Real.LoginPassword = "sesame123";
        StartServices();
        StartHub("");
        TestServer.WaitUntil(() => Statistics.isFirstWaveLog);
        EngineLog.Error("""This building cannot be read: {"eId":4711}""");
        var answer = Post.Await(NetworkManager.Request<DTOResponse>("ping", new DTORequestJWT { Username = "pim", Password = "bis\"cuits" }));
        Assert.Equal("pong", answer.message);
        var game = StringUtils.Encode(new ZipFile { ["lvl"] = "30" }.Save("secret"));
        Post.Await(NetworkManager.Request<DTOResponse>("ping", new SocialAccountRequestDTO { UserCode = "clover lane" }));
        Post.Await(NetworkManager.Request<DTOResponse>("ping", new SaveRequestDTO { SaveData = game }));

        TestServer.WaitUntil(() => server.Received("log").Count >= 10);
        var uploaded = string.Concat(server.Received("log"));
        Assert.Contains("pim", uploaded);
        Assert.All(new[] { "sesame123", "cuits", server.Real.Token, "clover lane", game[..12], "4711" }, secret => Assert.DoesNotContain(secret, uploaded));
    }

    [PlayTest]
    public void The_texture_tracker_reports_a_split_atlas_and_an_image_of_a_large_texture_once()
    {
        using var server = new TestServer();
        server.Real.LogSources = 0;
        Content.Open("catalogue.yaml", "!ContentCatalogue { scenes: [ first, second ] }", "scenes/first.yaml", "children: {}", "scenes/second.yaml", "children: {}");
        StartServices();
        StartHub("");
        GDC.CreateCheckObject();
        SceneStore.Load("second");
        var root = new SceneObject("Root", typeof(RectTransform));
        foreach (var (name, size) in new[] { ("sactx-0-farm-a", 64), ("sactx-1-farm-b", 64), ("sky", 512), ("almost", 511) })
        {
            var texture = Texture.Create(size, size);
            texture.ObjectName = name;
            var image = new SceneObject(name + " image", typeof(RectTransform)).Add<Image>();
            image.Transform.Parent = root.Transform;
            image.Sprite = Sprite.Create(texture, new Rect(0, 0, size, size), Vector2.Zero);
        }
        var errors = Recorded.Errors();
        TestServer.WaitUntil(() => errors.Count > 0);
        Play.Wait(3);
        Assert.EndsWith("\r\nAtlas farm: 2\r\n\r\nsky: \r\nsky imageRoot.\r\n", Assert.Single(errors));
    }

    [PlayTest]
    public void The_local_log_does_not_grow_without_bound()
    {
        for (var i = 0; i < 50; i++)
        {
            ServiceLog.Write("analytics", new string('x', 100_000));
            ServiceLog.Flush();
        }
        var files = Directory.GetFiles(AppFiles.DataFolder, "services*");
        Assert.Equal(2, files.Length);
        Assert.All(files, file => Assert.InRange(AppFiles.Length(file), 1, ServiceLog.MaxFileBytes + 101_000));
    }

    [PlayTest]
    public void Remote_values_come_back_with_the_profile()
    {
        StartServices();
        new SceneObject("Remote", typeof(RemoteConfigData));
        StartPlayer();
        RemoteConfigData.RemoteValues["days"] = "12";
        RemoteConfigData.RemoteValues["on"] = " true ";
        Player.Current.Save(true);
        RemoteConfigData.RemoteValues.Clear();
        Restart();
        Assert.Equal((12, true, 3), (RemoteConfigData.GetRemoteInt("days", 0), RemoteConfigData.GetRemoteBool("on", false), RemoteConfigData.GetRemoteInt("on", 3)));
    }

    static SceneObject StartHub(string tags)
    {
        Content.Open("settings/NetworkConfig.yaml", "!NetworkConfig { loginPassword: sesame123 }", "hub.yaml", $$"""
            Statistics: {}
            AnalyticsPlatformController: {}
            StatisticsHandleAnalytics: { supportedTags: [ {{tags}} ], supportedPurchaseTags: [ inapp_valid ] }
            StatisticsHandleVantor: { supportedTags: [ {{tags}} ] }
            """);
        return AssetStore.Load<SceneObject>("hub").Clone(null);
    }
}
