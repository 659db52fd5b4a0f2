namespace Vantor.SDK;

/// <summary>Which language the game starts in, and where the tables lie.</summary>
public class LocalizationSettings : DataAsset
{
    static readonly HashSet<char> viableChars = [.. string.Concat(Enum.GetNames<LanguageCode>())];

    [Description("start in the language of the device, if there is a table for it")]
    public bool UseSystemLanguageByDefault = true;

    public LanguageCode DefaultLanguage = LanguageCode.EN;

    [Description("the name of a language's table; {0} is the language")]
    public string SheetName = "{0}_Goggle Sheets";

    [Description("the folders of the TextSheet files, whose texts are added to those of the languages' tables")]
    public string[] TextFolders = [];

    public string GetSheetName(LanguageCode _code) => string.Format(SheetName, _code);

    public string GetSheetPath(LanguageCode code) => Language.SettingsResourcesPath + GetSheetName(code);

    /// <summary>Converts to upper case and removes characters that no language code contains.</summary>
    public static string CleanLanguageCode(string languageString) =>
        string.Concat(Array.FindAll(languageString.ToUpperInvariant().ToCharArray(), viableChars.Contains));

    public static bool IsLanguageCode(string languageString) => Enum.TryParse<LanguageCode>(CleanLanguageCode(languageString), out _);

    /// <summary>For an unknown language, logs an error and returns EN.</summary>
    public static LanguageCode GetLanguageEnum(string langCode)
    {
        var clean = CleanLanguageCode(langCode);
        if (Enum.TryParse<LanguageCode>(clean, out var code))
            return code;
        EngineLog.Error($"[ERROR] There is no language: [{clean}]");
        return LanguageCode.EN;
    }
}
