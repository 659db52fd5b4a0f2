namespace Vantor.Game;

/// <summary>Gives a yard its <see cref="AnimalBubble"/>, in a node of its own: it is seen whatever else the yard shows.</summary>
public class AnimalBubbleCreator : SceneComponent, IEntityView
{
    [Stored] AnimalBubble bubble;

    public void Init(EntityBase entity, EntityData entityData)
    {
        if (entity is EntityYard yard && Bubbles.GetBubbleNode(Transform) is var node && node != null)
            node.GroupAdd(this).AddPrefab(bubble).Init(yard);
    }
}
