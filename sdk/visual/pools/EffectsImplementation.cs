namespace Vantor.SDK;

/// <summary>Plays the effects that any module asks for: templates of the pool "particles".</summary>
public static class EffectsImplementation
{
    const float LeastTime = 4;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => Effects.OnEffectRequested += SpawnEffect;

    static void SpawnEffect(Vector3 position, string effectName)
    {
        if (Pools.Find("particles") is not { } pool || pool.Spawn(effectName, position) is not { } effect)
            return;
        var time = LeastTime;
        foreach (var particles in effect.GetAllBelow<Particles>(true))
        {
            if (!particles.IsPlaying)
                particles.Play();
            time = Math.Max(time, particles.Duration + particles.StartLifetime.Max);
        }
        pool.Despawn(effect, time);
    }
}
