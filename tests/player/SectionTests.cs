namespace Cloverfold.Tests;

public class SectionTests
{
    [PlayTest]
    public void A_scene_keeps_the_section_of_a_module_that_is_away()
    {
        StartPlayer();
        var data = PlayerData.Current;
        data.BeforeDeserializeScene(new JsonObject { ["away"] = 1L });
        Assert.Equal(1L, data.SerializeScene()["away"]);
        Assert.False(data.Serialize()?.ContainsKey("away") ?? false);
    }

    readonly List<string> read = [];

    [PlayTest]
    public void Modules_get_their_section_whenever_they_come()
    {
        StartPlayer(new() { ["sver"] = "2", ["cdt"] = """{"shop":{"n":1},"late":{"n":2},"loading":{"n":3}}""" });
        Register("late");
        Assert.Equal(["late 2"], read);
        Assert.False(PlayerData.SerializationSubscribe<JsonObject>("late", null, null));

        Register("shop");
        // A load handler creates this module after its section would normally have been read.
        Player.OnLoaded += (_, _) => Register("loading");
        read.Clear();
        Restart();
        Assert.Equal(["late 2", "shop 1", "loading 3"], read);

        PlayerData.SerializationUnsubscribe("shop");
        Player.Current.Save(true);
        Restart();
        Assert.Equal(1, PlayerData.Get<JsonObject>("shop").Get<int>("n"));
    }

    [PlayTest]
    public void A_broken_module_loses_nothing_and_stops_no_other()
    {
        StartPlayer(new() { ["sver"] = "2", ["cdt"] = """{"bad":{"n":1},"good":{"n":2}}""" });
        PlayerData.SerializationSubscribe<JsonObject>("bad", _ => throw new InvalidOperationException("torn"), null);
        PlayerData.SerializationSubscribe<JsonObject>("good", _ => new() { ["n"] = 3 }, null);
        Player.Current.Save(true);
        Restart();
        Assert.Equal((1, 3), (PlayerData.Get<JsonObject>("bad").Get<int>("n"), PlayerData.Get<JsonObject>("good").Get<int>("n")));
    }

    [PlayTest]
    public void Global_sections_outlive_the_profile()
    {
        StartPlayer();
        PlayerData.GlobalSerializationSubscribe("device", () => new JsonObject { ["n"] = 7 });
        Player.Current.Save(true);
        Player.Current.Delete();
        Restart();
        Assert.True(Player.Current.IsNewProfile);
        Assert.Contains("\"n\":7", PlayerPrefs.GetString("cdt_global"));
    }

    /// <summary>With each update the vault keeps the profile from before, without the copies that it holds itself.</summary>
    [PlayTest]
    public void The_vault_keeps_profiles_from_before_updates()
    {
        App.Version = "9.0";
        new SceneObject("Vault").Add<SaveVault>();
        var copies = new JsonArray();
        for (var i = 1; i <= 4; i++)
            copies.Add(new JsonObject { ["lv"] = i == 3 ? "?" : $"{i}.0", ["nv"] = $"{i + 1}.0", ["sv"] = $"copy {i}" });
        StartPlayer(new()
        {
            ["sver"] = "2", ["lvl"] = "8", ["ver"] = "8.1", ["purse"] = """{"coins":5}""", ["cdt"] = new JsonObject { ["save_vault"] = copies, ["other"] = 1 }.ToJson(),
        });
        Assert.True(Player.Current.Loaded);
        var vault = PlayerData.Get<JsonArray>("save_vault", refresh: true);
        Assert.Equal(["copy 2", "copy 3", "copy 4"], vault.ConvertAll(copy => ((JsonObject)copy).Get<string>("sv"))[..3]);
        var newest = (JsonObject)vault[3];
        Assert.Equal(("8.1", "9.0"), (newest.Get<string>("lv"), newest.Get<string>("nv")));
        var profile = PlayerProfile.DecodeProfile(newest.Get<string>("sv"), null);
        Assert.Equal(("""{"coins":5}""", """{"other":1}"""), (profile["purse"], profile["cdt"]));
    }

    void Register(string key) =>
        PlayerData.SerializationSubscribe<JsonObject>(key, _ => PlayerData.Get<JsonObject>(key), (_, data) => read.Add($"{key} {data.Get<int>("n")}"));
}
