namespace Vantor.Game;

// The issue report, which goes to a file and, when a support address is set, into a mail.
public partial class UISettingsInterface
{
    const int LongestDescription = 1000;

    /// <summary>Returns the id of the player's server profile, or null when there is none. The friends feature sets it.</summary>
    public static Func<uint?> GetProfileId { get; set; }

    public static string ReportFile => Path.Combine(AppFiles.DataFolder, "issue-report.txt");

    public static string PlayerValueString => $"Level: {Player.Current.level}\r\nStatus: {PlayerValue.Current.SpendingCategory}";

    /// <summary>Asks the player to describe the problem, and then makes the report.</summary>
    public static void Help()
    {
        var description = "";
        GUIController.ShowDialog("make_report".Localize(),
        [
            GUIController.AddTextInput("report_write".Localize(), text => description = text, LongestDescription),
            GUIController.AddButtonDefault("continue".Localize(), () =>
            {
                MakeReport(description);
                Open<UISettingsInterface>();
            }),
        ]);
    }

    public static void MakeReport(string additionalInfo)
    {
        var sender = GetProfileId?.Invoke()?.ToString() ?? "Unknown";
        var subject = (string.IsNullOrEmpty(additionalInfo) ? "Game data from " : "Issue report from ") + sender;
        var body = ReportBody(additionalInfo);
        SaveReport(subject + "\n\n" + body);
        if (!string.IsNullOrEmpty(NetworkConfig.HelpEmail))
            NativeTools.OpenURL($"mailto:{NetworkConfig.HelpEmail}?subject={StringUtils.EscapeURL(subject)}&body={StringUtils.EscapeURL(body)}");
    }

    static string ReportBody(string additionalInfo)
    {
        var lines = new List<string>();
        if (!string.IsNullOrEmpty(additionalInfo))
            lines.AddRange([additionalInfo, ""]);
        if (Player.Current.GotLoadingError)
            lines.AddRange(["Last Load Error:", Player.Current.LastLoadError]);
        if (Player.GetSaveBlockerList() is { Length: > 0 } blockers)
            lines.Add(blockers);
        lines.AddRange([CurrentBundle.fullInfo, PlayerValueString, "", PlayerPrefs.GetString("data_0", null)]);
        return string.Join('\n', lines);
    }

    static void SaveReport(string report)
    {
        string answer;
        try
        {
            AppFiles.Replace(ReportFile, Encoding.UTF8.GetBytes(report));
            answer = Language.Get("report_saved", Text.Escape(ReportFile));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The issue report could not be written: {e.Message}");
            answer = "report_failed".Localize();
        }
        // The caller may still open a window, which would close the dialog.
        Delay.Call(() => GUIController.ShowDialog("make_report".Localize(),
            [GUIController.AddTextLabel(answer), GUIController.AddButtonDefault("dialog_ok".Localize(), null)]));
    }
}
