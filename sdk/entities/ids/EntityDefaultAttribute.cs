namespace Vantor.SDK;

/// <summary>
/// The field holds packed ids of entities that designers placed. Designers write the template and the name of the
/// <see cref="DefaultEntity"/> in it: `valley/market-lane/Junk Heap 1`. A number is taken as a packed id.
/// </summary>
public sealed class EntityDefaultAttribute : TextFormAttribute
{
    public override object Read(string text)
    {
        if (ushort.TryParse(text, CultureInfo.InvariantCulture, out var packed))
            return packed;
        var slash = text.LastIndexOf('/');
        if (slash > 0)
            foreach (var template in AssetStore.WrittenTexts(text[..slash]))
            {
                var written = template.Find("children")?.Find(text[(slash + 1)..])?.Find(nameof(DefaultEntity))?.Find("id");
                if (ushort.TryParse(written?.Text, CultureInfo.InvariantCulture, out var local))
                    return EntityID.GetValue(local, true, false);
            }
        throw new FormatException($"'{text}' is no placed entity: write its file and its name, as in valley/home-yard/Barn");
    }
}
