namespace Vantor.SDK;

/// <summary>Lets a clip start and stop particles: it calls these methods.</summary>
public class AnimatorParticleController : SceneComponent, ITemplateLoaded
{
    /// <summary>By default the first ones on or below its object.</summary>
    public Particles Target;

    /// <summary>Where they start, if not where they are.</summary>
    public Transform PlayAtTarget;

    public void Play()
    {
        if (PlayAtTarget != null)
            (Target.Transform.Position, Target.Transform.Rotation) = (PlayAtTarget.Position, PlayAtTarget.Rotation);
        Target.Play();
    }

    public void PlayParticles() => Play();
    public void Stop() => Target.Stop();
    public void StopParticles() => Stop();

    void ITemplateLoaded.TemplateLoaded()
    {
        if (Target == null)
            Target = SceneObject.GetBelow<Particles>(true);
    }
}
