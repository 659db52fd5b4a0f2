/*
 * Collect fills Renderers with the sprites below the object, and Sort, once there is a main
 * camera, rewrites their orders at the end of each frame along a view direction taken once.
 */
namespace Vantor.SDK;

/// <summary>Sorts the sprites below it by their depth in every frame, for things whose parts move through each other.</summary>
public class SpriteSorter : SceneComponent
{
    public SpritePainter[] Renderers;

    Coroutine sorting;

    protected override void WhenEnabled()
    {
        if (Renderers.CountSafe() == 0)
            Collect();
        this.StartCoroutine(Sort(), ref sorting);
    }

    protected override void WhenDisabled() => this.StopCoroutine(ref sorting);
    protected override void WhenChildrenChanged() => Collect();

    IEnumerator Sort()
    {
        while (Camera.Main == null)
            yield return null;
        var direction = ViewDepth.Direction;
        Collect();
        while (true)
        {
            yield return Yield.FrameEnd;
            // Offsets are measured from this object, so its own place in the world does not affect
            // the orders: a sprite 0.25 units nearer to the camera than the object gets 250.
            foreach (var renderer in Renderers)
                if (renderer != null)
                    renderer.SortOrder = ViewDepth.Order(renderer.Transform.Position - Transform.Position, direction);
        }
    }

    void Collect() => Renderers = [.. SceneObject.GetAllBelow<SpritePainter>(true)];
}
