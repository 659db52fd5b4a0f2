namespace Vantor.SDK;

/// <summary>
/// Writes an id into the text of each new entry of the content folder. No id is given twice, not even that of a removed entry: saved
/// games may still name it.
/// </summary>
public static class NewEntryIds
{
    // What the fields are called in the texts.
    const string LastId = "lastId", Id = "id";

    /// <summary>Returns one line of text for each new id.</summary>
    public static List<string> Write()
    {
        var told = new List<string>();
        var texts = new Dictionary<string, DesignerText>();
        foreach (var database in AssetStore.WrittenTexts(typeof(Database)))
            if (!EntryNames.IsNumbered(database))
                WriteInto(database, texts, told);
        foreach (var text in texts.Values)
            text.Save();
        return told;
    }

    static void WriteInto(DataNode database, Dictionary<string, DesignerText> texts, List<string> told)
    {
        var written = Number(database.Find(LastId));
        var last = written;
        var added = new List<(string Name, DataEntry? Row, DataNode Fields)>();
        foreach (var (name, row, fields) in EntryNames.WrittenEntries(database))
            if (fields.Find(Id) is { } id)
                last = Math.Max(last, Number(id));
            else
                added.Add((name, row, fields));

        foreach (var (name, row, fields) in added)
        {
            last++;
            TextOf(fields).AddField(row, fields, $"{Id}: {last}");
            told.Add($"{fields.File}: {name} has the id {last} now");
        }
        if (last > written)
            TextOf(database).SetField(database, LastId, last.ToString(CultureInfo.InvariantCulture));

        DesignerText TextOf(DataNode node) =>
            texts.TryGetValue(node.File, out var text) ? text : texts[node.File] = new DesignerText(Path.Combine(AppFiles.ContentFolder, node.File));
    }

    static int Number(DataNode node) => int.TryParse(node?.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
