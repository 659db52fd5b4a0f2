namespace Vantor.Game;

/// <summary>Prepares code and letters after the load that would otherwise cause a slow frame when they are first needed.</summary>
static class CodeWarmUp
{
    const string Latin = "etaoinsrhldcumfpgwybvkxjqzTSABCDEFGHIJKLMNOPQRUVWXYZ0123456789.,!?:;'’\"“”«»-–—+×%/()&",
        Cyrillic = "оеаинтсрвлкмдпуяыьгзбчйхжшюцщэфъёПСВНОКТДМРБАГЗИУЕЛЧХЭФЖЯШЦЮЩЙ";

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Subscribe() => Player.OnLoadFinished += static (_, isFirst) =>
    {
        if (!isFirst || !StartWarmUp.PreparesCode)
            return;
        Task.Run(World2D.WarmUp);
        Task.Run(PlatePicture.WarmUp);
        foreach (var font in (string[])["fonts/regular", "fonts/bold"])
            if (AssetStore.Load<Font>(font) is { } loaded)
                loaded.Request(Language.CurrentLanguage == LanguageCode.RU ? Cyrillic + Latin : Latin, default);
    };
}
