namespace Vantor.SDK;

/// <summary>The root of an entity's view. The entity adds it when the template has none.</summary>
public class EntityView : SceneComponent
{
    [Stored, Description("holds the views of child entities; left out, one is made when needed")]
    Transform childNode;

    BubbleNode bubbleNode;
    IEntityView[] viewInterfaces;

    /// <summary>Null once the entity was destroyed without its view.</summary>
    public EntityBase Entity { get; set; }

    public BubbleNode BubbleNode => bubbleNode != null ? bubbleNode : bubbleNode = Bubbles.GetBubbleNode(Entity);

    public bool GotChildNode => childNode != null;

    /// <summary>Holds the views of child entities.</summary>
    public Transform ChildNode
    {
        get => childNode != null ? childNode : childNode = MakeChildNode();
        set => childNode = value;
    }

    /// <summary>The object below which it belongs, while a cutscene has it elsewhere; otherwise null.</summary>
    public Transform Home { get; set; }

    /// <summary>Its position relative to where it belongs.</summary>
    public Vector3 Place
    {
        get => Home == null ? Transform.LocalPosition : Home.ToLocal(Transform.Position);
        set
        {
            if (Home == null)
                Transform.LocalPosition = value;
            else
                Transform.Position = Home.ToWorld(value);
        }
    }

    /// <summary>The view controllers in tree order. They are looked up once, so those added later are not seen.</summary>
    public IEntityView[] ViewInterfaces => viewInterfaces ??= [.. SceneObject.GetAllBelow<IEntityView>(true)];

    Transform MakeChildNode()
    {
        var node = new SceneObject("childs", typeof(SortingGroupSorter)).Transform;
        node.SetParent(Transform, keepWorld: false);
        if (Transform.ChildCount == 1)
            return node;
        // The picture may be squashed or mirrored right now. The node must fit it as it was designed, or it would stay distorted.
        var holder = Transform.Child(0);
        var scale = holder.LocalScale;
        if (SceneObject.Get<MapObject>() is { } mapObject && mapObject.ScalingRoot == holder)
            holder.LocalScale = mapObject.BaseScale;
        node.SetParent(holder, keepWorld: true);
        holder.LocalScale = scale;
        return node;
    }
}
