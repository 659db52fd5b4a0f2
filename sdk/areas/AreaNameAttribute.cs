namespace Vantor.SDK;

/// <summary>The whole number in this field is the index of an area. Designers write the name of the area's object, or the index.</summary>
public sealed class AreaNameAttribute : TextFormAttribute
{
    static Dictionary<string, int> indexes = [];

    public override object Read(string text)
    {
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var index))
            return index;
        if (!indexes.ContainsKey(text))
            indexes = ReadIndexes();
        return indexes.TryGetValue(text, out index) ? index : throw new FormatException($"there is no area '{text}'{NearestNames.Hint(text, indexes.Keys)}");
    }

    // The texts are read, because the scene with the areas need not be loaded.
    static Dictionary<string, int> ReadIndexes()
    {
        var found = new Dictionary<string, int>();
        foreach (var template in AssetStore.WrittenTexts(typeof(SceneObject)))
            if (template.Find(nameof(AreaManager)) != null)
                foreach (var area in template.Find("children")?.Entries ?? [])
                    if (int.TryParse(area.Value.Find(nameof(Area))?.Find("index")?.Text, CultureInfo.InvariantCulture, out var index))
                        found.TryAdd(area.Key, index);
        return found;
    }
}
