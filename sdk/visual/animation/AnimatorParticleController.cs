namespace Vantor.SDK;

/// <summary>Lets a clip start and stop particles: it calls these methods.</summary>
public class AnimatorParticleController : SceneComponent, ITemplateLoaded
{
    [Description("by default the first ones on or below its object")]
    public Particles Target;

    [Description("where they start, if not where they are")]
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
