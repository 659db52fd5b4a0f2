/*
 * Init subscribes to the end of each collect animation and sets the first mode at once, so a view
 * made for a damaged object starts right.
 */
namespace Vantor.Game;

/// <summary>Switches the view of a collectable to its next mode with every life that it loses.</summary>
public class EntityCollectableView : SceneComponent, IEntityView
{
    [Description("the first mode is for full lives; the last one stays")]
    public ModeSwitcher Modes;

    public EntityCollectable Entity { get; private set; }

    public BubbleNode BubbleNode => Entity == null ? null : Entity.BubbleNode;

    public void Init(EntityBase entity, EntityData entityData)
    {
        if (Modes == null || entity is not EntityCollectable collectable)
            return;
        Entity = collectable;
        Entity.OnCollecAnimationComplete += ChangeMode;
        ChangeMode();
    }

    /// <summary>
    /// With 3 lives and 2 modes, 3 lives give mode 0, and 2 lives or 1 give mode 1.
    /// </summary>
    public void ChangeMode() => Modes.Mode = Math.Min(Modes.Count - 1, Entity.LivesMax - Entity.Lives);

    protected override void WhenDestroyed()
    {
        // Entity is set only when Init has also subscribed, so this tells whether there is
        // anything to undo.
        if (!ReferenceEquals(Entity, null))
            Entity.OnCollecAnimationComplete -= ChangeMode;
    }
}
