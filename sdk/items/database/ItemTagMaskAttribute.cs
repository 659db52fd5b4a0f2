namespace Vantor.SDK;

/// <summary>The number in this field is a mask of item tags. Designers write the names of the tags: `crop barn`.</summary>
public sealed class ItemTagMaskAttribute : TextFormAttribute
{
    // Read from the database's text, because the database itself may be loading.
    static readonly List<string> tags = [];

    public override object Read(string text)
    {
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var mask))
            return mask;
        foreach (var name in text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
        {
            if (!tags.Contains(name))
                ReadTags();
            if (!tags.Contains(name))
                throw new FormatException($"there is no item tag '{name}'{NearestNames.Hint(name, tags)}");
            mask |= 1 << tags.IndexOf(name);
        }
        return mask;
    }

    static void ReadTags()
    {
        tags.Clear();
        foreach (var database in AssetStore.WrittenTexts(typeof(ItemDatabase)))
            if (database.Find("externalPackageKey") == null && database.Find(nameof(ItemDatabase.Tags)) is { } written)
                tags.AddRange(written.Entries.ConvertAll(static tag => tag.Value.Text));
    }
}
