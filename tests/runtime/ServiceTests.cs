namespace Cloverfold.Tests;

public class ServiceTests
{
    public class Counting : ScriptablePlugin
    {
        public static int Started, Ended;
        public bool Fails;

        public override void Initialize()
        {
            if (Fails)
                throw new InvalidOperationException("no network");
            Started++;
        }

        public override void Dispose() => Ended++;
    }

    public class Beacon : SceneComponent
    {
        public static int Created;
        protected override void WhenCreated() => Created++;
    }

    class Apps : IInstalledApps
    {
        public List<string> Launched = [];
        public IReadOnlyList<string> List() => ["com.Farm.Sister", "com.other"];

        public bool Launch(string identifier)
        {
            Launched.Add(identifier);
            return true;
        }
    }

    class Page(bool answer) : IWebListener
    {
        public List<string> Heard = [];
        public string GetPluginName() => "page " + answer;

        public bool SetMessage(string pFuncName, string pData)
        {
            Heard.Add($"{pFuncName}:{pData}");
            return answer ? true : throw new InvalidOperationException("broken");
        }
    }

    static HeadlessWindow Window => (HeadlessWindow)App.Window;

    [PlayTest]
    public void Plugged_in_services_start_once_with_the_first_profile_whatever_fails()
    {
        Content.Open("Plugins/a.yaml", "!ServiceTests.Counting { Fails: true }\n", "Plugins/b.yaml", "!ServiceTests.Counting\n", "services.yaml", """
            PluginManager: {}
            children:
              Here: { Beacon: {} }
              Elsewhere: { Plugin: { platforms: [IOS] }, Beacon: {} }
              Lonely: { ClassTurner: { actionType: Destruy } }
            """);
        var services = AssetStore.Load<SceneObject>("services").Clone(null, active: true);
        Assert.Equal("", Content.Told);
        Assert.Equal((0, 0), (Counting.Started, Beacon.Created));

        StartPlayer().Load([]);
        Play.Frames(10);
        Assert.Equal(1, Counting.Started);
        Assert.Equal(["Here"], [.. Children()]);
        EngineObject.DestroyNow(services);
        Assert.Equal(2, Counting.Ended);

        IEnumerable<string> Children()
        {
            for (var i = 0; i < services.Transform.ChildCount; i++)
                yield return services.Transform.Child(i).SceneObject.ObjectName;
        }
    }

    [PlayTest]
    [InlineData("https://example.com/terms", true)]
    [InlineData("mailto:help@example.com?subject=Bug", true)]
    [InlineData("market://details?id=com.vantor.cloverfold", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/usr/bin/xterm", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void Links_open_only_pages_mails_and_stores(string link, bool opens)
    {
        NativeTools.OpenURL(link);
        Assert.Equal(opens ? 1 : 0, Window.OpenedLinks.Count);
    }

    [PlayTest]
    public void Without_a_store_a_request_for_a_review_is_answered_at_once()
    {
        var shown = new List<bool>();
        new SceneObject("Review").Add<IAPReview>();
        IAPReview.Instance.Review(shown.Add);
        IAPReview.Instance.Review(null);
        Assert.Equal([false], shown);
    }

    [PlayTest]
    public void An_installation_keeps_its_identifier()
    {
        var id = NativeTools.IMEI;
        Assert.True(Guid.TryParseExact(id, "D", out _));
        Assert.Equal(id, NativeTools.IMEI);
        // Setting the location reloads the values, as the next start would.
        Preferences.Location = Preferences.Location;
        Assert.Equal(id, PlayerPrefs.GetString("unique_device_id"));
    }

    [PlayTest]
    public void Other_programs_are_found_in_any_case_and_started_by_their_exact_name()
    {
        StartServices();
        var apps = new Apps();
        Services.InstalledApps = apps;
        var answers = new List<bool>();
        ExternalAppTools.CheckPackageAppIsPresent("com.other", onCommplete: answers.Add);
        Play.Frames(1);
        // The list is read when the player comes back to the game.
        GameLoop.Pause(true);
        GameLoop.Pause(false);
        ExternalAppTools.CheckPackageAppIsPresent("COM.FARM.SISTER", true, answers.Add);
        Assert.Single(answers);
        Play.Frames(1);
        ExternalAppTools.CheckPackageAppIsPresent("com.other", true, answers.Add);
        ExternalAppTools.CheckPackageAppIsPresent(" ", true, answers.Add);
        Play.Frames(1);
        // The calls of one frame run newest first.
        Assert.Equal([false, true, false, true], answers);
        Assert.Equal(["com.other"], apps.Launched);
    }

    [PlayTest]
    public void The_drive_tells_what_can_be_saved()
    {
        var folder = Path.Combine(AppFiles.DataFolder, "new", "folder");
        Assert.True(Files.HasWritePermission(folder));
        Assert.False(Files.HasWritePermission("/proc/1"));
        var answers = new List<bool>();
        Files.EnoughFreeSpace(1, folder, answers.Add);
        Files.EnoughFreeSpace(long.MaxValue, folder, answers.Add);
        Files.EnoughFreeSpace(1, "", answers.Add);
        Assert.Equal([true, false, false], answers);

        Content.Open("help.txt", "Sow, then reap.");
        Assert.Equal("Sow, then reap.", Files.LoadFromFile("/Resources/help"));
    }

    [PlayTest]
    public void The_players_choice_of_vibration_is_saved()
    {
        var done = new List<string>();
        ServiceLog.Written += (service, text) => done.Add(text);
        VibrationManager.Vibrate();
        var manager = new SceneObject("services").Add<VibrationManager>();
        VibrationManager.Vibrate();
        VibrationManager.Vibrate(200);
        Assert.Equal(["50 ms", "200 ms"], done);

        var section = PlayerData.GetSerializers(PlayerData.Pass.Default)["vm"];
        manager.VibrationActive = false;
        var saved = (JsonObject)section.Serialize(null);
        manager.VibrationActive = true;
        section.Deserialize(null, null);
        Assert.True(manager.VibrationActive);
        section.Deserialize(null, JsonObject.FromJson(saved.ToJson()));
        VibrationManager.Vibrate();
        Assert.Equal(2, done.Count);
    }

    [PlayTest]
    public void Messages_of_the_page_reach_all_listeners()
    {
        // The object stays inactive, because outside a browser the component would remove itself.
        var sleeping = new SceneObject("page");
        sleeping.SetActive(false);
        var bridge = sleeping.Add<WebListener>();
        Page broken = new(false), good = new(true);
        WebListener.AddListener(broken);
        WebListener.AddListener(good);
        WebListener.AddListener(good);
        foreach (var text in new[] { """{"func":"pause","msg":5}""", """{"msg":5}""", "{\"func\":\"x\\u00\"", "[1]", "" })
            bridge.SetData(text);
        Assert.Equal(["pause:5"], broken.Heard);
        Assert.Equal(["pause:5"], good.Heard);

        var start = new PlatformParams("""{"Platform":"web_ok","IAP":{},"Ads":{"CompanyId":"7"},"PlayerPrefs":{},"AllPrefsAreString":"1"}""");
        Assert.Equal((PlatformType.WEB_OK, null, "7", null, true), (start.Platform, start.Currency, start.ADSCompanyId, start.BundleName, start.AllPrefsAreString));
        Assert.Equal("UNK", new PlatformParams("no json").Currency);
    }

    [PlayTest]
    public void The_report_has_nine_true_lines_and_what_others_add()
    {
        CurrentBundle.InfoCollector += (ref string info) => info += "\r\nads: none";
        CurrentBundle.InfoCollector += (ref string info) => info += ", " + info.Split("\r\n").Length;
        var lines = CurrentBundle.fullInfo.Split("\r\n");
        string[] begins = ["device: ", "memory: base ", "proc: ", "graphics: ", "bundle: com.vantor.cloverfold v.", "inst: ", "UDID: ", "IMEI: ", "lang: device: ", "ads: none, 10"];
        Assert.Equal(begins.Length, lines.Length);
        Assert.All(begins, (begin, i) => Assert.StartsWith(begin, lines[i]));
        Assert.Contains(Environment.MachineName, lines[0]);
        Assert.Equal("IMEI: " + Preferences.GetString("unique_device_id"), lines[7]);
    }
}
