namespace Cloverfold.Tests;

public class AdTableTests
{
    const string Header = "tag,level,views,audience,versions,comment\n";

    [Theory]
    [InlineData("double,5,10,Payer+VIP,1.3+,note\r", "double 5 10 Payer+VIP 1.3- note")]
    [InlineData(" a ,x,unlimited,Payer_50$|1,[1.2-1.6]", "a -1 unlimited Free+Payer50 1.2-1.6 ")]
    [InlineData("a,,Unlimited,,1.2-,b,c", "a -1 -1 All 1.2- b")]
    [InlineData("a,1,disabled,,2.0", "a 1 disabled All 2.0-2.0 ")]
    [InlineData("a,1,2,,abc", "a 1 2 All - ")]
    [InlineData("a,1,2,\n\n", "")]
    public void A_line_is_read_by_its_columns(string line, string expected) =>
        Assert.Equal(expected, string.Concat(AdTagCsvParser.ParseCsv(Header + line).ConvertAll(row =>
            $"{row.tag} {row.minLevel} {(row.unlimited ? "unlimited" : row.disabled ? "disabled" : row.value)} {row.target.GetStringValue()} "
            + $"{row.MinVersion}-{row.MaxVersion} {row.Comment}")));

    [Theory]
    [InlineData("5:coin", 5, "coin")]
    [InlineData(" coin 5;", 5, "coin")]
    [InlineData("coin;5", 5, "coin")]
    [InlineData("coin NaN", 0, "")]
    public void A_comment_names_an_item_and_its_count_in_either_order(string comment, double count, string name) =>
        Assert.Equal((count, name), ItemHelper.ParseItem(comment));

    [PlayTest]
    public void Views_regenerate_one_period_at_a_time_and_a_clock_set_back_gives_none()
    {
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        StartServices();
        var tag = new AdTag { value = 4, lost = 4 };
        tag.DecLost();
        tag.DecLost();
        tag.DecLost();
        foreach (var (seconds, left) in new[] { (10740, 1), (20, 2), (-50_000, 2), (10_760, 3), (1_000_000_000, 4) })
        {
            FrameTime.UtcNow += TimeSpan.FromSeconds(seconds);
            Play.Frames(1);
            Assert.Equal(left, tag.Left);
        }
        Assert.Equal(0, tag.LastView);
    }

    [PlayTest]
    public void All_views_are_back_when_the_next_day_begins()
    {
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 23, 0, 0);
        StartServices();
        var tag = new AdTag { value = 1, lost = 1 };
        tag.DecLost();
        foreach (var (hour, left) in new[] { (4, 0), (5, 1) })
        {
            FrameTime.UtcNow = new DateTime(2024, 7, 2, hour, 0, 0);
            Play.Frames(1);
            Assert.Equal(left, tag.Left);
        }
    }

    [PlayTest]
    public void Of_rows_with_one_name_the_narrowest_audience_wins_and_keeps_its_counter()
    {
        var hub = StartHub("gem,1,5,,\ngem,1,2,Payer,\ngem,1,9,,99.0+\ngem,1,7,Payer10,\nlate,6,1,,");
        Assert.Equal(5, AdsVantor.GetPoolSize("gem"));
        PlayerValue.FindBundle = id => new PlayerValueTests.Bundle(id);
        PlayerValue.Current.PurchaseValidated("3", 3, "USD", true);
        AdsVantor.DecLeftCount("gem");
        Assert.Equal((2, 1), (AdsVantor.GetPoolSize("gem"), hub.Serialize(Player.Current).Get("left_gem", 0)));
        Assert.Null(AdsVantor.GetTag("late"));
        Assert.Equal(AdsVantor.Unlimited, AdsVantor.GetLeftCount("unknown"));
    }

    [PlayTest]
    [InlineData(0, 1)]
    [InlineData(1, 3)]
    public void Used_views_hold_over_a_restart_on_the_same_day(int daysLater, int left)
    {
        FrameTime.Zone = TimeZoneInfo.Utc;
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 23, 0, 0);
        var hub = StartHub("gem,1,3,,");
        AdsVantor.DecLeftCount("gem");
        AdsVantor.DecLeftCount("gem");
        Player.Current.Save(true);
        EngineObject.DestroyNow(hub.SceneObject);
        AdsVantor.Tags.Clear();
        FrameTime.UtcNow += TimeSpan.FromHours(2 * daysLater);
        Restart();
        new SceneObject("Ads", typeof(AdsVantor));
        Play.Frames(5);
        Assert.Equal(left, AdsVantor.GetLeftCount("gem"));
    }

    [PlayTest]
    public void A_save_while_a_slow_server_holds_the_table_back_keeps_the_counters()
    {
        var hub = StartHub("gem,1,3,,");
        AdsVantor.DecLeftCount("gem");
        Player.Current.Save(true);
        EngineObject.DestroyNow(hub.SceneObject);
        AdsVantor.Tags.Clear();

        using var server = new TestServer();
        server.Answer("ads2/", context => Task.Delay(-1, context.RequestAborted));
        new SceneObject("Ads", typeof(AdsVantor));
        Restart().Save(true);
        Restart();
        Assert.Empty(AdsVantor.Tags);
        Assert.Equal(2, PlayerData.Get<JsonObject>("ads").Get("left_gem", 0));
    }

    [PlayTest]
    [InlineData("ads2/", "500")]
    [InlineData("ads2/", "nonsense")]
    [InlineData("table.csv", "nonsense")]
    [InlineData("table.csv", "cut off")]
    [InlineData("table.csv", "huge")]
    public async Task A_download_is_cached_and_a_broken_one_does_not_replace_it(string path, string fault)
    {
        using var server = new TestServer();
        server.Real.AdTable = Header + "downloaded,1,1,,";
        Content.Open(AdTagLoader.FileName + ".csv", Header + "shipped,1,1,,");
        Assert.Equal("shipped", (await AdTagLoader.GetTags(false))[0].tag);
        Assert.Equal("downloaded", (await AdTagLoader.GetTags(true))[0].tag);
        server.Break(path, fault);
        Assert.Equal("downloaded", (await AdTagLoader.GetTags(true))[0].tag);

        File.WriteAllText(AdTagLoader.GetCacheFilePath(AdTagLoader.FileName), "damaged");
        Assert.Equal("shipped", (await AdTagLoader.GetTags(false))[0].tag);
    }

    [PlayTest]
    public void The_server_is_asked_once_a_day()
    {
        using var server = new TestServer();
        server.Real.AdTable = Header + "gem,1,1,,";
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        var hub = StartHub("gem,1,3,,");
        Assert.Equal(1, AdsVantor.GetPoolSize("gem"));
        server.Real.AdTable = Header + "gem,1,2,,";
        hub.LoadSetup(false);
        FrameTime.UtcNow += TimeSpan.FromDays(1);
        hub.LoadSetup(false);
        TestServer.WaitUntil(() => server.Received("ad table").Count == 2);
        Assert.Equal(2, server.Requests("ads2/").Count);
    }

    static AdsVantor StartHub(string rows)
    {
        Content.Open(AdTagLoader.FileName + ".csv", Header + rows);
        StartServices();
        var isReady = false;
        AdsVantor.OnInitialized += () => isReady = true;
        var hub = new SceneObject("Ads").Add<AdsVantor>();
        StartPlayer();
        TestServer.WaitUntil(() => isReady);
        return hub;
    }
}
