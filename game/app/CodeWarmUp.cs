namespace Vantor.Game;

/// <summary>Prepares code after the load that would otherwise cause a slow frame when it first runs.</summary>
static class CodeWarmUp
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Subscribe() => Player.OnLoadFinished += static (_, isFirst) =>
    {
        if (isFirst)
            Prepare();
    };

    static void Prepare() => StartWarmUp.PrepareMethods(
        // The first sweep over ripe fields.
        typeof(PointerHub), typeof(PointerSweep), typeof(DragItemPrefab), typeof(UIFeedBase), typeof(UIProduceInterface), typeof(Map), typeof(Node),
        typeof(EntityProducer), typeof(EntityFarm), typeof(EntityView), typeof(ComponentJobQueueData), typeof(Bubbles), typeof(PlayerItems),
        typeof(PlayerExperience), typeof(QuestManager), typeof(DropAnimator), typeof(AttractedParticles), typeof(ResourceIndicator), typeof(UIValueSlider),
        typeof(ObjectPool), typeof(Particles), typeof(Motion), typeof(SoundManager), typeof(Sound), typeof(SoundObject), typeof(WindowBase),
        typeof(InterstitialsVantor),
        // The windows with the slowest first openings.
        typeof(UIDialog), typeof(ConstructionDialogs), typeof(RequestHandlerCollection), typeof(UIPlayerItemsCollections), typeof(UICollectionLootboxItem),
        typeof(UIBuyCollectionLootboxProvider), typeof(Lid), typeof(PlatePicture), typeof(World2D));
}
