namespace Vantor.Game;

/// <summary>The whole number in this field is the id of a lootbox. Designers write the name of its file, or the number.</summary>
public sealed class LootboxAttribute : TextFormAttribute
{
    public override object Read(string text)
    {
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return id;
        // The text is read instead of the asset, because a lootbox may refer to the entity type that is being loaded.
        foreach (var written in AssetStore.WrittenTexts($"{LootboxRecord.Folder}/{text}"))
            if (int.TryParse(written.Find("id")?.Text, NumberStyles.None, CultureInfo.InvariantCulture, out id))
                return id;
        throw new FormatException($"{LootboxRecord.Folder} has no lootbox {text}");
    }
}
