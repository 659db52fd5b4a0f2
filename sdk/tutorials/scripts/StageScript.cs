using System.Text.RegularExpressions;

namespace Vantor.SDK;

/// <summary>Turns the phrases of a script into stages. Mistakes are reported with the line of the script, not that of the phrase.</summary>
public static partial class StageScript
{
    /// <summary>The blank that takes the list below a step.</summary>
    const string Steps = "steps";

    const int MostNestedPhrases = 20;

    static List<Phrase> all;

    /// <summary>The phrases of all files, the highest rank first.</summary>
    internal static List<Phrase> All => all ??= ReadPhrases();

    /// <summary>Returns the list with every phrase replaced by its stages.</summary>
    public static DataNode Expand(DataNode script)
    {
        var stages = new List<DataNode>();
        foreach (var step in script.Entries)
            Expand(step.Value, stages, 0);
        return List(script, stages);
    }

    /// <summary>
    /// Copies a node to the place of <paramref name="at"/> and fills in its blanks. A blank that stands for a list adds the items of
    /// that list to the list in which it is written.
    /// </summary>
    public static DataNode Fill(DataNode node, DataNode at, Dictionary<string, string> texts, Dictionary<string, DataNode> lists)
    {
        var entries = new List<DataEntry>();
        foreach (var entry in node.Entries)
            if (node.Kind == DataKind.List && entry.Value.Text.StartsWith('$') && lists.TryGetValue(entry.Value.Text[1..], out var list))
                entries.AddRange(list?.Entries ?? []);
            else
                entries.Add(new DataEntry(FillText(entry.Key), at.Line, at.Column, Fill(entry.Value, at, texts, lists)));
        return new DataNode(at.File, at.Line, at.Column)
        {
            Kind = node.Kind, Tag = node.Tag, IsQuoted = node.IsQuoted, Text = FillText(node.Text), Entries = entries,
        };

        string FillText(string text) =>
            text.Contains('$') ? Blank().Replace(text, blank => texts.GetValueOrDefault(blank.Value[1..], blank.Value)) : text;
    }

    public static DataNode List(DataNode at, List<DataNode> items) =>
        new(at.File, at.Line, at.Column) { Kind = DataKind.List, Entries = items.ConvertAll(item => new DataEntry("", item.Line, item.Column, item)) };

    public static DataNode Map(DataNode at, string tag, string key, DataNode value) =>
        new(at.File, at.Line, at.Column) { Kind = DataKind.Map, Tag = tag, Entries = [new DataEntry(key, at.Line, at.Column, value)] };

    /// <summary>The best phrase for a line, or null.</summary>
    internal static Phrase Find(string line, Dictionary<string, string> blanks)
    {
        var words = Phrase.Split(line);
        return All.Find(phrase => phrase.Match(words, blanks));
    }

    static void Expand(DataNode step, List<DataNode> stages, int depth)
    {
        if (step.Tag != null)
            stages.Add(step);
        else if (depth > MostNestedPhrases)
            DataProblems.Report(step, "this phrase stands for itself");
        else if (step.Kind == DataKind.Text)
            ExpandPhrase(step, step.Text, null, stages, depth);
        else if (step is { Kind: DataKind.Map, Entries: [{ Value.Kind: DataKind.Map or DataKind.List } only] })
            ExpandPhrase(step, only.Key, only.Value, stages, depth);
        else
            DataProblems.Report(step, "a step is a phrase, a phrase with { fields } or [ steps ] after a colon, or !Class { fields }");
    }

    static void ExpandPhrase(DataNode step, string line, DataNode details, List<DataNode> stages, int depth)
    {
        var blanks = new Dictionary<string, string>();
        if (Find(line, blanks) is not { } phrase)
        {
            DataProblems.Report(step, $"there is no phrase like '{line}'{Hint(line)}");
            return;
        }
        var hasSteps = details?.Kind == DataKind.List;
        if (hasSteps != TakesSteps(phrase.Meaning))
        {
            DataProblems.Report(step, hasSteps ? $"'{phrase.Pattern}' takes no steps" : $"'{phrase.Pattern}' needs a colon and a list of steps");
            return;
        }

        var first = stages.Count;
        var meaning = Fill(phrase.Meaning, step, blanks, new() { [Steps] = details });
        if (meaning.Kind == DataKind.List)
            foreach (var part in meaning.Entries)
                Expand(part.Value, stages, depth + 1);
        else
            Expand(meaning, stages, depth + 1);

        // Fields after the colon belong to the first stage of the phrase.
        if (details?.Kind == DataKind.Map && stages.Count > first)
            stages[first] = stages[first].MergedWith(details);
    }

    static bool TakesSteps(DataNode node) => node.Text == "$" + Steps || node.Entries.Exists(entry => TakesSteps(entry.Value));

    /// <summary>Names the phrases that begin like the line, or else those that are spelt most like it.</summary>
    static string Hint(string line)
    {
        var patterns = All.ConvertAll(phrase => phrase.Pattern);
        var alike = patterns.FindAll(pattern => Phrase.Split(pattern).First() == Phrase.Split(line).First());
        return NearestNames.Hint(line, alike.Count > 0 ? alike : patterns);
    }

    // The texts are read, not the assets: a script may be loaded while they are still being filled.
    static List<Phrase> ReadPhrases()
    {
        var phrases = new List<Phrase>();
        foreach (var file in AssetStore.WrittenTexts(typeof(Phrases)))
            foreach (var entry in file.Find(nameof(Phrases.phrases))?.Entries ?? [])
                phrases.Add(new Phrase(entry.Key, entry.Value));
        phrases.StableSort((a, b) => b.Rank.CompareTo(a.Rank));
        return phrases;
    }

    [GeneratedRegex(@"\$[a-z]+")]
    private static partial Regex Blank();
}
