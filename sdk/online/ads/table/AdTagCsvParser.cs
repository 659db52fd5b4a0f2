namespace Vantor.SDK;

/// <summary>Reads the ad table: a header line, then tag, level, views, audiences, versions and an optional comment. There is no quoting.</summary>
public static class AdTagCsvParser
{
    const string PayerPrefix = "Payer_";

    /// <summary>Never returns null. Lines with fewer than five columns are skipped.</summary>
    public static List<AdTag> ParseCsv(string csvText)
    {
        var rows = new List<AdTag>();
        foreach (var line in (csvText ?? "").Split('\n').AsSpan(1))
        {
            var columns = SplitCsvLine(line.Trim('\r'));
            if (columns.Length < 5)
                continue;
            var row = new AdTag
            {
                tag = columns[0].Trim(),
                minLevel = ParseInt(columns[1]),
                value = ParseShowsPerDay(columns[2]),
                unlimited = columns[2] == "unlimited",
                disabled = columns[2].Contains("disable", StringComparison.Ordinal),
                target = ParseAdTarget(columns[3]),
                version = columns[4],
                Comment = columns.Length > 5 ? columns[5] : "",
            };
            ParseVersionRange(columns[4], out row.MinVersion, out row.MaxVersion);
            rows.Add(row);
        }
        return rows;
    }

    public static string[] SplitCsvLine(string line) => line.Split(',');

    /// <summary>Returns -1 for anything but an integer.</summary>
    public static int ParseInt(string s) => int.TryParse(s?.Trim(), out var number) ? number : -1;

    /// <summary>Returns -1 for "unlimited", as for every other word.</summary>
    public static int ParseShowsPerDay(string s) => ParseInt(s);

    public static AdTarget ParseAdTarget(string targetStr)
    {
        var result = AdTarget.All;
        foreach (var piece in (targetStr ?? "").Split(['|', '+', ' '], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var name = CleanTargetName(piece);
            if (Enum.TryParse(name, out AdTarget audience))
                result |= audience;
            else
                EngineLog.Warning($"Неизвестное значение AdTarget: '{piece}' → преобразовано в '{name}' → не найдено");
        }
        return result;
    }

    /// <summary>Turns Payer_10$ into Payer10.</summary>
    public static string CleanTargetName(string name) =>
        name.StartsWith(PayerPrefix, StringComparison.Ordinal) && name.EndsWith('$') ? "Payer" + name[PayerPrefix.Length..^1] : name;

    /// <summary>Reads 1.3+, [1.2-1.6] or a single version. A bound that does not parse is null.</summary>
    public static void ParseVersionRange(string versionStr, out Version min, out Version max)
    {
        min = max = null;
        var text = (versionStr ?? "").Trim().Trim('[', ']');
        if (text.Contains('+'))
            min = ParseVersion(text.Replace("+", ""));
        else if (!text.Contains('-'))
            min = max = ParseVersion(text);
        else if (text.Split('-') is [var lower, var upper])
            (min, max) = (ParseVersion(lower), ParseVersion(upper));
    }

    static Version ParseVersion(string text) => Version.TryParse(text.Trim(), out var version) ? version : null;
}
