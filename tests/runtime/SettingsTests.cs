namespace Cloverfold.Tests;

public class SettingsTests
{
    [Settings]
    public class HarvestSettings : Settings<HarvestSettings>
    {
        public int speed = 3;
    }

    public class ForgottenSettings : Settings<ForgottenSettings>;

    [Settings(SettingsUsage.EditorUser, "Grid")]
    public class GridSettings : Settings<GridSettings>
    {
        public static string Path => attribute.displayPath;
    }

    public class Rule : IRegistrable
    {
        public static readonly List<string> Log = [];
        public string name = "none";

        public void Register() => Log.Add("+" + name);
        public void Unregister() => Log.Add("-" + name);
    }

    [Settings]
    public class RuleSettings : PartialSettings<RuleSettings, Rule>
    {
        public static string Names => string.Join(" ", new List<Rule>(RegisteredData).ConvertAll(rule => rule.name));

        public static void Renew() => Reload();
    }

    public class MoreRules : RuleSettings.DataContainer;

    [PlayTest]
    public void Settings_come_from_their_text_or_hold_the_defaults_of_their_class()
    {
        var plain = HarvestSettings.Instance;
        Assert.Equal(3, plain.speed);
        Assert.Same(plain, HarvestSettings.Instance);
        EngineObject.DestroyNow(plain);
        Content.Open("settings/HarvestSettings.yaml", "!HarvestSettings { speed: 5 }");
        Assert.Equal(5, HarvestSettings.Instance.speed);

        Assert.Null(ForgottenSettings.Instance);
        Assert.Throws<InvalidOperationException>(() => GridSettings.Instance);
        Assert.Equal("Preferences/Grid", GridSettings.Path);
    }

    [PlayTest]
    public void Partial_settings_join_the_pieces_of_several_assets()
    {
        Content.Open("settings/RuleSettings.yaml", "!RuleSettings { Data: { name: own } }");
        Content.Open("rules/more.yaml", "!MoreRules { Priority: High, Data: { name: more } }");
        var settings = RuleSettings.Instance;
        var more = AssetStore.Load<MoreRules>("rules/more");
        settings.Register(settings.Data, Delay.Priority.Maximum);
        Assert.Equal("more own", RuleSettings.Names);
        Assert.Equal(["+own"], Rule.Log);
        RuleSettings.Renew();
        Assert.Equal(["+own", "-more", "-own", "+more", "+own"], Rule.Log);
        EngineObject.DestroyNow(more);
        EngineObject.DestroyNow(settings);
        Assert.Equal("", RuleSettings.Names);
        Assert.Equal("-own", Rule.Log[^1]);
    }
}
