namespace Vantor.Game;

/// <summary>An effect that shows a collect in its own way and time. It must remove its own object.</summary>
public abstract class EntityCollectableAnimation : SceneComponent
{
    /// <summary>The collect finishes when this routine ends. The target may be destroyed before that.</summary>
    public abstract IEnumerator PlayAnimation(SceneObject target);
}
