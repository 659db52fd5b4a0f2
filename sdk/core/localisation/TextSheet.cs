namespace Vantor.SDK;

/// <summary>
/// The texts of one feature in all languages. The first row names the columns, as in `key,EN,RU`. A text with a comma or a line break stands
/// in quotes, and quotes in it are doubled. Empty lines and lines that begin with # are skipped.
/// </summary>
[LoadedBy(typeof(Loader), ".csv")]
public sealed class TextSheet : EngineObject
{
    readonly List<(int Line, List<string> Cells)> rows = [];
    string path;

    /// <summary>Adds the texts of one language. An empty cell adds nothing, so that the content check finds the missing text.</summary>
    public void AddTo(Dictionary<string, string> entries, LanguageCode language)
    {
        var column = rows.Count == 0 ? -1 : rows[0].Cells.IndexOf(language.ToString());
        for (var i = 1; column > 0 && i < rows.Count; i++)
        {
            var (line, cells) = rows[i];
            if (cells[column].Length > 0 && !entries.TryAdd(cells[0].Trim().ToLowerInvariant(), cells[column]))
                Report(line, $"the key '{cells[0]}' has a text elsewhere too; this one is ignored");
        }
    }

    void Read(string text)
    {
        var line = 1;
        for (var at = 0; at < text.Length; at++)
        {
            var start = at;
            if (text[at] is '#' or '\n')
                at = text.IndexOf('\n', at);
            else
                AddRow(line, ReadRow(text, ref at));
            line += text.AsSpan(start, at - start).Count('\n') + 1;
        }
    }

    void AddRow(int line, List<string> cells)
    {
        if (rows.Count == 0 && cells[0] != "key")
            throw new FormatException("the first row must name the columns, as in key,EN,RU");
        if (rows.Count == 0 || cells.Count == rows[0].Cells.Count)
            rows.Add((line, cells));
        else
            Report(line, $"this row has {cells.Count} cells, not {rows[0].Cells.Count}; put a text with a comma in quotes");
    }

    /// <summary>Reads up to the line break that ends the row.</summary>
    static List<string> ReadRow(string text, ref int at)
    {
        var cells = new List<string>();
        while (true)
        {
            var quoted = text[at] == '"' ? ReadQuoted(text, ref at) : "";
            var length = text.AsSpan(at).IndexOfAny(',', '\n');
            cells.Add(string.Concat(quoted, text.AsSpan(at, length)));
            at += length;
            if (text[at] == '\n')
                return cells;
            at++;
        }
    }

    static string ReadQuoted(string text, ref int at)
    {
        var cell = new StringBuilder();
        while (true)
        {
            var end = text.IndexOf('"', at + 1);
            if (end < 0)
                throw new FormatException("a quote is never closed");
            cell.Append(text, at + 1, end - at - 1);
            at = end + 1;
            if (text[at] != '"')
                return cell.ToString();
            cell.Append('"');
        }
    }

    void Report(int line, string message) => DataProblems.Report(new DataProblem(path, line, 1, message));

    sealed class Loader : IAssetLoader
    {
        public EngineObject Load(AssetFile file)
        {
            var sheet = new TextSheet { ObjectName = file.Name, path = file.Path };
            sheet.Read(file.ReadText().Replace("\r\n", "\n") + "\n");
            return sheet;
        }
    }
}
