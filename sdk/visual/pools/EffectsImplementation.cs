namespace Vantor.SDK;

/// <summary>Plays the effects that any module asks for: templates of the pool "particles".</summary>
public static class EffectsImplementation
{
    const float LeastTime = 4;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => Effects.OnEffectRequested += static (position, effectName) => Spawn(position, effectName);

    /// <summary>Plays an effect and returns it, so that the caller can scale it. Returns null when there is no such effect.</summary>
    public static SceneObject Spawn(Vector3 position, string effectName)
    {
        if (Pools.Find("particles") is not { } pool || pool.Spawn(effectName, position) is not { } effect)
            return null;
        var time = LeastTime;
        foreach (var particles in effect.GetAllBelow<Particles>(true))
        {
            if (!particles.IsPlaying)
                particles.Play();
            time = Math.Max(time, particles.Duration + particles.StartLifetime.Max);
        }
        pool.Despawn(effect, time);
        return effect;
    }
}
