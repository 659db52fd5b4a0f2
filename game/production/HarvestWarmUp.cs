namespace Vantor.Game;

/// <summary>Prepares the code of a harvest after the load, so that the first sweep of a run is as smooth as the later ones.</summary>
static class HarvestWarmUp
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Subscribe() => Player.OnLoadFinished += static (_, isFirst) =>
    {
        if (isFirst)
            Prepare();
    };

    static void Prepare() => StartWarmUp.PrepareMethods(
        typeof(PointerHub), typeof(PointerSweep), typeof(DragItemPrefab), typeof(UIFeedBase), typeof(UIProduceInterface), typeof(Map), typeof(Node),
        typeof(EntityProducer), typeof(EntityFarm), typeof(EntityView), typeof(ComponentJobQueueData), typeof(Bubbles), typeof(PlayerItems),
        typeof(PlayerExperience), typeof(QuestManager), typeof(DropAnimator), typeof(AttractedParticles), typeof(ResourceIndicator), typeof(UIValueSlider),
        typeof(ObjectPool), typeof(Particles), typeof(Motion), typeof(SoundManager), typeof(Sound), typeof(SoundObject), typeof(WindowBase),
        typeof(InterstitialsVantor));
}
