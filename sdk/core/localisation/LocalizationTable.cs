namespace Vantor.SDK;

/// <summary>
/// All texts of one language, from a file with `key,text` on each line. A text that contains line breaks or begins with a quote is put in quotes, and
/// quotes inside it are doubled.
/// </summary>
[LoadedBy(typeof(Loader), ".csv")]
public sealed class LocalizationTable : EngineObject
{
    readonly Dictionary<string, string> entries = [];

    /// <summary>The texts by their keys, which are in lower case.</summary>
    public IReadOnlyDictionary<string, string> Entries => entries;

    /// <summary>The language that the file's name begins with; N when it names none.</summary>
    public LanguageCode LanguageCode => Enum.TryParse<LanguageCode>(ObjectName, out var code) || Enum.TryParse(ObjectName.Split('_')[0], out code) ? code : LanguageCode.N;

    /// <summary>Returns a copy of the texts.</summary>
    public Dictionary<string, string> Get() => new(entries);

    /// <summary>Replaces the texts, sorted by key.</summary>
    public void Set(IReadOnlyDictionary<string, string> _table)
    {
        List<KeyValuePair<string, string>> sorted = _table == null ? [] : [.. _table];
        sorted.Sort(Comparison);
        entries.Clear();
        foreach (var (key, text) in sorted)
            entries[key] = text;
    }

    public static int Comparison(KeyValuePair<string, string> _l, KeyValuePair<string, string> _r) => string.CompareOrdinal(_l.Key, _r.Key);

    void Read(AssetFile file)
    {
        var text = file.ReadText().Replace("\r\n", "\n");
        var line = 1;
        for (var at = 0; at < text.Length;)
        {
            var start = at;
            var end = EndOfRow(text, at, out var comma);
            if (comma < 0)
            {
                if (end > at)
                    Report("a line is a key, a comma and the text");
            }
            else if (!entries.TryAdd(text[at..comma].Trim().ToLowerInvariant(), Unquote(text[(comma + 1)..end])))
                Report($"the key '{text[at..comma]}' stands here a second time; this one is ignored");
            at = end + 1;
            line += text.AsSpan(start, Math.Min(at, text.Length) - start).Count('\n');
        }

        void Report(string message) => DataProblems.Report(new DataProblem(file.Path, line, 1, message));
    }

    /// <summary>Returns the index of the line break that ends the row, and that of the row's first comma.</summary>
    static int EndOfRow(string text, int start, out int comma)
    {
        var end = text.IndexOf('\n', start);
        if (end < 0)
            end = text.Length;
        comma = text.IndexOf(',', start, end - start);
        if (comma < 0 || comma + 1 == end || text[comma + 1] != '"')
            return end;
        // Within quotes a line break belongs to the text.
        var isQuoted = true;
        for (end = comma + 2; end < text.Length && (isQuoted || text[end] != '\n'); end++)
            isQuoted ^= text[end] == '"';
        return end;
    }

    static string Unquote(string text) => text.Length > 1 && text[0] == '"' && text[^1] == '"' ? text[1..^1].Replace("\"\"", "\"") : text;

    sealed class Loader : IAssetLoader
    {
        public EngineObject Load(AssetFile file)
        {
            var table = new LocalizationTable { ObjectName = file.Name };
            table.Read(file);
            return table;
        }
    }
}
