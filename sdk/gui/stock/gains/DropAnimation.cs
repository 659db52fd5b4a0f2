namespace Vantor.SDK;

/// <summary>The base of gain effects that are not particle bursts.</summary>
public abstract class DropAnimation : SceneComponent, IDropAnimation
{
    public DropAnimator.Settings Settings { get; set; }

    public abstract void Play(ItemData item, double count, DisplayType type, Transform from, Transform to, ResourceIndicator indicator);

    public void Despawn() => DropAnimator.DespawnParticleEffect(this);
}
