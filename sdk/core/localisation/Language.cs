namespace Vantor.SDK;

/// <summary>The texts that players read, by key, in the language they have chosen.</summary>
public static partial class Language
{
    public const string LanguageNameTag = "lang", SettingsAssetName = "_LocalizationSettings", SettingsResourcesPath = "Languages/";

    const string ChoiceKey = "Language";

    static readonly Dictionary<LanguageCode, string> availableLanguages = [];
    static LanguageCode currentLanguage;
    static bool isInitialized;

    /// <summary>Null while the content has no such settings.</summary>
    public static LocalizationSettings Settings { get; set; }

    /// <summary>The texts of the current language.</summary>
    public static IReadOnlyDictionary<string, string> CurrentEntries { get; private set; } = new Dictionary<string, string>();

    public static LanguageCode CurrentLanguage
    {
        get => currentLanguage;
        set
        {
            if (value != currentLanguage)
                SwitchLanguage(value);
        }
    }

    /// <summary>The native name of each language.</summary>
    public static IReadOnlyDictionary<LanguageCode, string> AvailableLanguages
    {
        get
        {
            Init();
            return availableLanguages;
        }
    }

    public static LanguageCode[] AvailableLanguageCodes => [.. AvailableLanguages.Keys];

    public static bool HasLanguage(LanguageCode _code) => availableLanguages.ContainsKey(_code);

    /// <summary>Finds the languages and selects the player's. Without settings or tables it does nothing, and may be called again.</summary>
    [AtStart(StartPhase.BeforeFirstScene, -900)]
    public static void Init()
    {
        if (isInitialized)
            return;
        Settings = AssetStore.Load<LocalizationSettings>(SettingsResourcesPath + SettingsAssetName);
        if (Settings == null)
            return;
        foreach (var code in Enum.GetValues<LanguageCode>())
            if (LoadTable(code) is { Count: > 0 } entries)
                availableLanguages.Add(code, entries.GetValueOrDefault(LanguageNameTag, code.ToString()));
        isInitialized = availableLanguages.Count > 0;
        if (isInitialized)
            SwitchLanguage(Preferred());
    }

    /// <summary>Switches all texts to that language and remembers it. If the language has no table, returns false and keeps the current one.</summary>
    public static bool SwitchLanguage(LanguageCode _code)
    {
        if (HasLanguage(_code))
        {
            Switch(_code);
            return true;
        }
        EngineLog.Error($"Could not switch from language {currentLanguage} to {_code}");
        if (currentLanguage != LanguageCode.N)
            return false;
        foreach (var first in availableLanguages.Keys)
        {
            Switch(first);
            EngineLog.Error($"Switched to {first} instead");
            return false;
        }
        EngineLog.Error(Settings == null
            ? "Please verify that you have Language Tables in Resources folder"
            : "Please verify that you have the file: Resources/" + Settings.GetSheetPath(_code));
        return false;
    }

    static void Switch(LanguageCode code)
    {
        if (Preferences.GetString(ChoiceKey) != code.ToString())
        {
            Preferences.SetString(ChoiceKey, code.ToString());
            Preferences.TrySave();
        }
        currentLanguage = code;
        CurrentEntries = Load(code);
        LanguageReciever.OnChangedLanguage(code);
    }

    internal static IReadOnlyDictionary<string, string> Load(LanguageCode code)
    {
        var entries = new Dictionary<string, string>(LoadTable(code));
        foreach (var folder in Settings.TextFolders)
            foreach (var sheet in AssetStore.LoadAll<TextSheet>(folder))
            {
                sheet.AddTo(entries, code);
                AssetStore.Release(sheet);
            }
        return entries;
    }

    static IReadOnlyDictionary<string, string> LoadTable(LanguageCode code)
    {
        var table = AssetStore.Load<LocalizationTable>(Settings.GetSheetPath(code));
        if (table == null)
            return new Dictionary<string, string>();
        // The texts of other languages need not stay in memory.
        AssetStore.Release(table);
        return table.Entries;
    }

    static LanguageCode Preferred()
    {
        var chosen = Preferences.GetString(ChoiceKey);
        if (chosen.Length > 0 && LocalizationSettings.GetLanguageEnum(chosen) is var code && HasLanguage(code))
            return code;
        if (!Settings.UseSystemLanguageByDefault)
            return Settings.DefaultLanguage;
        _ = Enum.TryParse(SystemLocale.CodeOf(App.Language), ignoreCase: true, out code);
        LanguageCode[] kin = code switch
        {
            LanguageCode.EN => [code, LanguageCode.EN_GB, LanguageCode.EN_US],
            LanguageCode.PT => [code, LanguageCode.PT_BR],
            _ => [code],
        };
        var near = Array.FindIndex(kin, HasLanguage);
        return near < 0 ? Settings.DefaultLanguage : kin[near];
    }
}
