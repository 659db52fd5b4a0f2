namespace Vantor.Game;

/// <summary>Gives a yard its <see cref="AnimalBubble"/>. Every other bubble of the yard comes before it.</summary>
public class AnimalBubbleCreator : SceneComponent, IEntityView
{
    const int Priority = -2;

    [Stored] AnimalBubble bubble;

    public void Init(EntityBase entity, EntityData entityData)
    {
        if (entity is EntityYard yard && entity.BubbleNode is var node && node != null)
            node.GroupAdd(this, Priority).AddPrefab(bubble).Init(yard);
    }
}
