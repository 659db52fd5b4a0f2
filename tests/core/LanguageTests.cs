namespace Cloverfold.Tests;

public class LanguageTests
{
    const string Table = """
        lang,English
        shop_title,Shop, open all day
        of,{0} of {1}
        turned,}0{ x
        two,"Two lines,
        said ""she"" twice"
        time_s,{0}s
        time_ms,{0}m {1}s
        time_m,{0}m
        time_hm,{0}h {1}m
        time_h1,{0} hour
        time_h2,{0} hours (2)
        time_h5,{0} hours (5)
        time_d1,{0} day
        time_d2,{0} days (2)
        time_d5,{0} days (5)
        """;

    public class Sign : SceneComponent, IViewModel
    {
        public BDString Title { get; } = new("shop_title");
    }

    class Broken : LanguageReciever
    {
        public override void ChangedLanguage(LanguageCode _code) => throw new InvalidOperationException("broken");
    }

    static void Start(string settings, params string[] tables)
    {
        var files = new List<string> { "Languages/_LocalizationSettings.yaml", "!LocalizationSettings { SheetName: \"{0}\", " + settings + " }\n" };
        foreach (var code in tables)
            files.AddRange([$"Languages/{code}.csv", code == "EN" ? Table : $"lang,{code}\nshop_title,Shop in {code}\n"]);
        Content.Open([.. files]);
        Language.Init();
    }

    [PlayTest]
    public void Texts_are_found_by_key_and_filled_with_values()
    {
        Assert.Equal("#!#early#!#", Language.Get("Early"));
        Start("", "EN");
        Assert.Equal("Shop, open all day", Language.Get("Shop_Title"));
        Assert.Equal("3 of 5", Language.Get("of", "3", "5"));
        Assert.Equal("7 x", Language.Get("turned", "7"));
        Assert.Equal("Two lines,\nsaid \"she\" twice", Language.Get("two"));
        Assert.Equal("#!#abc#!#, 1, 2", Language.Get("abc", "1", "2"));
        Assert.Equal("150", Language.Get("150"));
        Assert.Equal("", Language.Get(null));

        foreach (var (seconds, text) in new[]
        {
            (45, "45s"), (125, "2m 5s"), (120, "2m"), (3600, "1 hour"), (7200, "2 hours (2)"), (39600, "11 hours (5)"), (75600, "21 hour"),
            (3660, "1h 1m"), (90000, "1 day 1 hour"), (432000, "5 days (5)"),
        })
            Assert.Equal(text, Language.SecToTime(seconds));
        Assert.Equal(["12 am", "1 am", "12 pm", "3 pm", "11 pm"], Array.ConvertAll([0, 1, 12, 15, 30], Language.HourToString));
    }

    [PlayTest]
    [InlineData("", SystemLanguage.English, "EN_GB RU", "EN_GB")]
    [InlineData("", SystemLanguage.Portuguese, "PT_BR EN", "PT_BR")]
    [InlineData("", SystemLanguage.Swedish, "EN SV", "SV")]
    [InlineData("", SystemLanguage.Swedish, "EN RU", "EN")]
    [InlineData("UseSystemLanguageByDefault: false", SystemLanguage.Swedish, "EN SV", "EN")]
    [InlineData("", SystemLanguage.Swedish, "RU", "RU")]
    [InlineData("de", SystemLanguage.Swedish, "EN SV DE", "DE")]
    public void The_game_starts_in_the_players_language(string wish, SystemLanguage system, string tables, string expected)
    {
        App.Language = system;
        if (wish == "de")
            Preferences.SetString("Language", wish);
        Start(wish == "de" ? "" : wish, tables.Split(' '));
        Assert.Equal(expected, Language.CurrentLanguage.ToString());
        Assert.Equal(expected, Preferences.GetString("Language"));
    }

    [PlayTest]
    public void Everything_shown_follows_the_language()
    {
        Start("", "EN", "RU");
        Content.Open("title.yaml", """
            UILocale: { tag: shop_title, fullCapital: true }
            children: { Label: { Text: {} } }
            """, "shown.yaml", "Sign: {}\nText: {}\nBindText: { owner: Sign, key: Title }\n");
        new SceneObject("broken").Add<Broken>();
        var shown = AssetStore.Load<SceneObject>("shown").Clone(null, active: true);
        var title = AssetStore.Load<SceneObject>("title").Clone(null, active: true);
        var sleeper = AssetStore.Load<SceneObject>("title").Clone(null, active: false);
        Assert.Equal("SHOP, OPEN ALL DAY", title.GetBelow<Text>().text);
        StringLocale name = "shop_title";

        Assert.True(Language.SwitchLanguage(LanguageCode.RU));
        Assert.False(Language.SwitchLanguage(LanguageCode.FR));
        Assert.Equal("SHOP IN RU", title.GetBelow<Text>().text);
        Assert.Equal("Shop in RU", name);
        Assert.Equal("Shop in RU", shown.Get<Text>().text);
        Assert.Equal("", sleeper.GetBelow<Text>(true).text);
        sleeper.SetActive(true);
        Assert.Equal("SHOP IN RU", sleeper.GetBelow<Text>().text);
    }

    [PlayTest]
    public void Missing_texts_are_mistakes_of_the_content()
    {
        Start("", "EN", "RU");
        Content.Open("title.yaml", "UILocale: { tag: shop_titel }\n", "Languages/RU.csv", "lang,RU\nlang,Again\nshop_title,x\nsecret,y\n");
        var told = string.Join('\n', ContentChecks.Run());
        Assert.Contains("Languages/EN: 'secret' is missing", told);
        Assert.Contains("Languages/RU: 'of' is missing", told);
        Assert.Contains("title.yaml:1:18: there is no text 'shop_titel'", told);
        Assert.Contains("Languages/RU.csv:2:1: the key 'lang' stands here a second time", told);
    }
}
