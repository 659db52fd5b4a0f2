/*
 * Plays an effect and a sound when a construction ends, or when an upgrade arrives for an entity
 * without a construction site. Init hooks both events before the first scene, and both lead to
 * PlayCompleteEffects, which picks the place and the effect for Celebrate.
 */
namespace Vantor.Game;

/// <summary>Celebrates a finished construction or upgrade on the map.</summary>
public static class ConstructionEffectsHandler
{
    const string DefaultEffect = "Confetti", Sound = "build-finished";

    public static void Celebrate(Vector3 position, string effect = DefaultEffect)
    {
        Effects.Play(position, effect);
        SDK.Sound.Play(Sound);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        EntityConstructionProcess.OnComplete += PlayCompleteEffects;
        ComponentUpgradesData.OnUpgradeRecieved += static (data, _) =>
        {
            // An entity with a site is left to the process's OnComplete, so that one upgrade is
            // not celebrated twice.
            if (data.Entity.GetCustomComponent<CCConstructionSite>() == null)
                PlayCompleteEffects(data.Entity);
        };
    }

    static void PlayCompleteEffects(EntityBase entity)
    {
        // Without a view there is neither effect nor sound.
        if (entity.ViewObject == null)
            return;
        if (entity.GetViewComponent<MapObject>() is { } mapObject)
            mapObject.PlayAppearance();
        // An effect in the middle of the footprint would be hidden by the building.
        var front = entity.Position + entity.Size * new Vector3(-0.3f, 0.6f, -0.3f);
        Celebrate(front, entity.GetViewComponentInChildren<ConstructionRepairViewSpawner>() is { } spawner ? spawner.Settings.completeEffect : DefaultEffect);
    }
}
