/*
 * Spawns one effect by name and completes in the same call, whether or not anything was spawned.
 * FindPlace returns null when no target is found, and the spawn is then skipped.
 */
namespace Vantor.SDK;

/// <summary>Plays a particle effect at the middle of the first target, or at a point.</summary>
public class TutorialActionPlayEffect : TutorialAction
{
    public string EffectName = "Puff";
    public bool atTarget = true;

    [Description("where it plays without atTarget")]
    public Vector3 position;

    public bool ChangeScale;
    public Vector3 Scale = Vector3.One;

    protected override void Begin()
    {
        if (FindPlace() is { } place && EffectsImplementation.Spawn(place, EffectName) is { } effect && ChangeScale)
            effect.Transform.LocalScale = Scale;
        Complete();
    }

    protected override string Autoname() => $"PlayEffect: {EffectName} at {(atTarget ? "target" : "position")}";

    Vector3? FindPlace()
    {
        if (!atTarget)
            return position;
        // An entity takes precedence over an interface target. The effect is raised by half the
        // entity's height: with height 2 it plays 1 above the view object.
        if (GetTarget<EntityBase>() is { } entity)
            return entity.ViewObjectWorldPosition + Vector3.UnitY * StageTargets.HeightOf(entity) / 2;
        return GetUITargets() is [var target, ..] ? target.Transform.Position : null;
    }
}
