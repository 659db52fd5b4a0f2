/*
 * Plays through the settings window as a player would: tapping controls by path or label, waiting,
 * then checking what is on screen. The first test changes the language; the other two make an
 * issue report and compare the file written with the mail link that the headless window recorded.
 * Both report tests fill the settings from JSON and save the player before reporting, because the
 * report ends with the saved profile.
 */
namespace Cloverfold.Tests;

public class SettingsWindowTests
{
    [PlayTest(WithGameContent = true)]
    public void The_language_list_switches_the_language_and_the_settings_show_the_choice()
    {
        Farm.Open();
        Play.Tap("Main/settings");
        Play.Wait(0.5f);
        Play.Look("settings-EN");
        Assert.Single(Play.Find("Body/Links").GetAllBelow<Button>());

        // The first tap is on the current language's name, which opens the list; the second picks
        // from that list.
        Play.Tap("English");
        Play.Tap("Русский");
        Play.Wait(0.5f);
        Play.Look("languages");
        var options = Play.Find("language/Body").GetAllBelow<UILanguageSelectButton>();
        // The options come in list order, English then Russian, so [false, true] means the tick
        // has moved to Russian.
        Assert.Equal([false, true], options.ConvertAll(static option => option.ActiveLanguageTick.ActiveSelf));

        Play.Tap("language/Back");
        Play.Wait(0.5f);
        Play.Look("settings-RU");
        Assert.True(Play.Shows("Настройки"));
        Assert.Equal("Русский", Play.Find("Language/Current/Label").Get<Text>().text);
    }

    /// <summary>
    /// The empty case must give a "Game data" heading and no mail; the filled one gives an "Issue
    /// report" heading, the description and one mail.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("", "")]
    [InlineData("help@valley.example", "The hen is gone & so is the egg")]
    public void The_issue_report_reaches_a_file_and_a_mail_only_when_there_is_an_address(string address, string description)
    {
        Farm.Open();
        StoredFields.FromJson($$"""{"helpEmail":"{{address}}"}""", NetworkConfig.Instance);
        Player.Current.Save(true);

        Play.Tap("Main/settings");
        Play.Tap("Links/About");
        Play.Wait(0.5f);
        Play.Look("about");
        Play.Tap("Body/Report");
        Play.Wait(0.5f);
        Play.Type(description);
        Play.Tap("continue".Localize());
        Play.Wait(0.5f);
        Play.Look("report-saved");

        var report = File.ReadAllText(UISettingsInterface.ReportFile);
        Assert.StartsWith(description == "" ? "Game data from Unknown\n\ndevice:" : $"Issue report from Unknown\n\n{description}\n\ndevice:", report);
        Assert.EndsWith($"\nLevel: 1\r\nStatus: FreeCustomer\n\n{PlayerPrefs.GetString("data_0", null)}", report);
        Assert.True(Play.Shows(Language.Get("report_saved", Text.Escape(UISettingsInterface.ReportFile))));
        var links = ((HeadlessWindow)App.Window).OpenedLinks;
        // The ampersand in the description must arrive as %26, since a bare one would end the body
        // parameter of the mailto link.
        if (address == "")
            Assert.Empty(links);
        else
            Assert.StartsWith($"mailto:{address}?subject=Issue%20report%20from%20Unknown&body=The%20hen%20is%20gone%20%26%20so", Assert.Single(links));
    }

    [PlayTest(WithGameContent = true)]
    public void The_issue_report_holds_no_secret()
    {
        Farm.Open();
        // Each of the five secret values starts with "hush", so one search for that word covers
        // them all.
        StoredFields.FromJson("""{"helpEmail":"help@example.org","loginPassword":"hushLogin","deeplinkKeySuffix":"hushLink"}""", NetworkConfig.Instance);
        StoredFields.FromJson("""{"zipPassword":"hushArchive","zipPasswordPrefix":"hushBefore","zipPasswordTerminator":"hushAfter"}""", General.Instance);
        Player.Current.Save(true);

        UISettingsInterface.MakeReport("The hen is gone");

        // The profile in the report is an archive, so its entries are searched too.
        var report = File.ReadAllText(UISettingsInterface.ReportFile);
        // The profile is the text after the last line break, and its password is prefix, password
        // and terminator joined in that order.
        var profile = PlayerProfile.DecodeProfile(report[(report.LastIndexOf('\n') + 1)..], "hushBeforehushArchivehushAfter");
        // Finding a known key proves that the archive was really decoded; an empty result would
        // let the search below pass without checking anything.
        Assert.Contains("lvl", profile.Keys);
        Assert.All([report, Assert.Single(((HeadlessWindow)App.Window).OpenedLinks), .. profile.Values], text => Assert.DoesNotContain("hush", text));
    }
}
