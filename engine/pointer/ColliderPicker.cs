namespace Vantor.Engine;

/// <summary>Lets hit shapes of the world hear the pointer, as its camera sees them. What the interface shows lies before them.</summary>
[Needs(typeof(Camera))]
public sealed class ColliderPicker : PointerPicker
{
    static readonly Hit[] s_found = new Hit[16];

    /// <summary>The layers whose shapes count, one bit each.</summary>
    public int LayerMask = -1;

    internal override int Rank => -1;

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        if (SceneObject.Get<Camera>() is not { IsActiveAndEnabled: true } camera) return;
        int count = Picking.Raycast(camera.ScreenRay(pointer.Position), s_found, camera.Far, LayerMask & camera.LayerMask);
        Array.Sort(s_found, 0, count, s_byDistance);
        for (int i = 0; i < count; i++)
            hits.Add(new()
            {
                SceneObject = s_found[i].SceneObject, Picker = this, Distance = s_found[i].Distance,
                WorldPosition = s_found[i].Point, ScreenPosition = pointer.Position,
            });
        Array.Clear(s_found);
    }

    static readonly Comparer<Hit> s_byDistance = Comparer<Hit>.Create((a, b) => a.Distance.CompareTo(b.Distance));
}
