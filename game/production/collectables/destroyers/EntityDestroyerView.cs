namespace Vantor.Game;

/// <summary>
/// The view of a destroyer. When the player has placed it, the trigger "placed" is set in its animator, whose clip must end with
/// <see cref="CallOnDestroy"/>.
/// </summary>
public class EntityDestroyerView : SceneComponent, IEntityView
{
    [Stored, MayBeLeftOut] Animator animator;
    [Stored, Sound] string placedSound = "";

    [Stored, Description("a name in content/effects; it plays where the destroyer vanishes")]
    string leavingEffect = "";

    public EntityDestroyer Entity { get; private set; }

    public void Init(EntityBase entity, EntityData entityData)
    {
        Entity = entity as EntityDestroyer;
        // The shop may report the placing before the view exists.
        if (Entity != null && Entity.IsPlaced)
            OnPlaced(Entity);
    }

    public void CallOnDestroy()
    {
        if (Entity == null)
            return;
        Effects.Play(Transform.Position, leavingEffect);
        Entity.CallOnDestroy();
    }

    protected override void WhenEnabled() => EntityDestroyer.OnPlaced += OnPlaced;

    protected override void WhenDisabled() => EntityDestroyer.OnPlaced -= OnPlaced;

    void OnPlaced(EntityDestroyer placed)
    {
        if (placed != Entity)
            return;
        Sound.Play(placedSound, Transform.Position);
        animator.SetTrigger("placed");
    }
}
