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
        Prepare();
        Task.Run(World2D.WarmUp);
        Task.Run(PlatePicture.WarmUp);
        foreach (var font in (string[])["fonts/regular", "fonts/bold"])
            if (AssetStore.Load<Font>(font) is { } loaded)
                loaded.Request(Language.CurrentLanguage == LanguageCode.RU ? Cyrillic + Latin : Latin, default);
    };

    static void Prepare() => StartWarmUp.PrepareMethods(
        // The first sweep over ripe fields.
        typeof(Vector2?), typeof(Vector3?), typeof(PointerHub), typeof(PointerSweep), typeof(DragItemPrefab), typeof(UIFeedBase), typeof(UIProduceInterface), typeof(Map), typeof(Node),
        typeof(EntityProducer), typeof(EntityFarm), typeof(EntityView), typeof(ComponentJobQueueData), typeof(Bubbles), typeof(PlayerItems),
        typeof(PlayerExperience), typeof(QuestManager), typeof(DropAnimator), typeof(AttractedParticles), typeof(ResourceIndicator), typeof(UIValueSlider),
        typeof(ObjectPool), typeof(Particles), typeof(Motion), typeof(SoundManager), typeof(Sound), typeof(SoundObject), typeof(WindowBase),
        typeof(InterstitialsVantor),
        // The windows with the slowest first openings.
        typeof(UIDialog), typeof(ConstructionDialogs), typeof(RequestHandlerCollection), typeof(UIPlayerItemsCollections), typeof(UICollectionLootboxItem),
        typeof(UIBuyCollectionLootboxProvider), typeof(Lid), typeof(World2D));
}
