/*
 * Casts a ray from its object's camera through the pointer and reports each shape it meets as a
 * hit. The static buffer is shared by the pickers and limits a cast to 16 hits; clearing it
 * afterwards drops the references to the shapes.
 */
namespace Vantor.Engine;

/// <summary>Lets the hit shapes seen by its camera receive pointer events. The interface is in front of them.</summary>
[Needs(typeof(Camera))]
public sealed class ColliderPicker : PointerPicker
{
    static readonly Hit[] found = new Hit[16];

    [Description("the layers whose shapes count, one bit each")]
    public int LayerMask = -1;

    /// <summary>
    /// Even numbers leave room for a canvas of the same camera just above: order 3 gives 6 here and
    /// 7 there.
    /// </summary>
    internal override int Rank => SceneObject.Get<Camera>() is { } camera ? camera.Order * 2 : 0;

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        if (SceneObject.Get<Camera>() is not { IsActiveAndEnabled: true } camera)
            return;
        int count = Picking.Raycast(camera.ScreenRay(pointer.Position), found, camera.Far, LayerMask & camera.LayerMask);
        for (int i = 0; i < count; i++)
            hits.Add(new()
            {
                SceneObject = found[i].SceneObject, Picker = this, Distance = found[i].Distance,
                WorldPosition = found[i].Point, ScreenPosition = pointer.Position,
            });
        Array.Clear(found);
    }
}
