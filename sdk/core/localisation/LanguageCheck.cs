namespace Vantor.SDK;

/// <summary>Finds texts that some language lacks.</summary>
sealed class LanguageCheck : ContentCheck
{
    public override string Rule => "Every key that the content uses, and everything that players own, has a text in every language, and all languages have the same keys.";

    public override void Run(ContentReport report)
    {
        var tables = Language.AvailableLanguageCodes.Select(code => (Path: Language.Settings.GetSheetPath(code), Entries: Language.Load(code)));
        if (tables.Length == 0)
            return;
        foreach (var (path, entries) in tables)
            foreach (var key in tables[0].Entries.Keys)
                if (!entries.ContainsKey(key))
                    report.Add(path, $"'{key}' is missing, which {tables[0].Path} has");
        foreach (var (path, entries) in tables)
            foreach (var key in entries.Keys)
                if (!tables[0].Entries.ContainsKey(key))
                    report.Add(tables[0].Path, $"'{key}' is missing, which {path} has");
        report.ForEach<StringLocale>((path, locale) => Expect(path, locale, "tag", locale.Tag));
        report.ForEach<UILocale>((path, locale) => Expect(path, locale, "tag", locale.LocaleTag));
        report.ForEach<TextMeshLocale>((path, locale) => Expect(path, locale, "_tag", locale.LocaleTag));
        foreach (var (path, item) in report.AssetsOf<ItemData>())
            ExpectName(path, item, isDescribed: true);
        foreach (var (path, type) in report.AssetsOf<EntityData>())
            ExpectName(path, type, isDescribed: type.GetData<ComponentShopData>() is { ShopPacks.Length: > 0 });
        report.ForEach<BindText>((path, binder) => Expect(path, binder, "pattern", binder.NeedLocaleTag ? binder.Pattern : ""));

        void ExpectName(string path, DatabaseEntry entry, bool isDescribed)
        {
            // What several entries start from belongs to no database.
            if (entry.Owner == null)
                return;
            Expect(path, entry, "id", entry.ObjectName);
            if (isDescribed)
                Expect(path, entry, "id", entry.ObjectName + "_info");
        }

        void Expect(string path, object written, string field, string key)
        {
            if (!string.IsNullOrEmpty(key) && !Language.Has(key) && !double.TryParse(key, out _))
                report.Add(path, written, field, $"there is no text '{key}': add it to a file in texts/");
        }
    }
}
