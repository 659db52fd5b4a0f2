/*
 * Takes over the existing order once, at creation, and from then on writes sortingLayer back in
 * AfterFrame, so an order set elsewhere does not last.
 */
namespace Vantor.SDK;

/// <summary>Lets a clip move the sorting order of what is drawn on its object.</summary>
public class AnimatableSortingOrder : SceneComponent
{
    [Description("the order, as a number that clips can key; decimals are cut off")]
    public float sortingLayer;

    Painter painter;
    SortGroup group;

    protected override void WhenCreated()
    {
        painter = SceneObject.Get<Painter>();
        group = SceneObject.Get<SortGroup>();
        if (painter != null)
            sortingLayer = painter.SortOrder;
        // Read second, so the group's order wins when the object has both.
        if (group != null)
            sortingLayer = group.SortOrder;
    }

    protected override void AfterFrame()
    {
        if (painter != null)
            painter.SortOrder = (int)sortingLayer;
        if (group != null)
            group.SortOrder = (int)sortingLayer;
    }
}
