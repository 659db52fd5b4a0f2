namespace Vantor.SDK;

/// <summary>Plays the effects that any module asks for: templates of the pool "particles".</summary>
public static class EffectsImplementation
{
    const float LeastTime = 4;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => Effects.OnEffectRequested += static (position, effectName) => Spawn(position, effectName);

    /// <summary>Plays an effect and returns it, so that the caller can scale it. Returns null when there is no such effect.</summary>
    /// <param name="parent">An effect in the interface needs a parent on its canvas.</param>
    /// <param name="seconds">When it goes back to the pool. Without it, that happens after its particles have ended.</param>
    public static SceneObject Spawn(Vector3 position, string effectName, Transform parent = null, float? seconds = null)
    {
        if (string.IsNullOrWhiteSpace(effectName) || Pools.Find("particles") is not { } pool || pool.Spawn(effectName, position, null, parent) is not { } effect)
            return null;
        var time = LeastTime;
        foreach (var particles in effect.GetAllBelow<Particles>(true))
        {
            if (!particles.IsPlaying)
                particles.Play();
            time = Math.Max(time, particles.Duration + particles.StartLifetime.Max);
        }
        pool.Despawn(effect, seconds ?? time);
        return effect;
    }
}
