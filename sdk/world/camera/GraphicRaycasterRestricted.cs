namespace Vantor.SDK;

/// <summary>
/// Picks the interface's pictures under the pointer, and lets others take some of them away. A press on pictures that were all taken away
/// still counts as one on the interface, and reaches nobody.
/// </summary>
public class GraphicRaycasterRestricted : CanvasPicker
{
    /// <summary>May remove hits from the list.</summary>
    public delegate void OnRaycastDelegate(List<PointerHit> results, PointerEvent pointerData);

    public static event OnRaycastDelegate OnRaycast;

    /// <summary>There is nothing of this canvas under the pointer.</summary>
    public static event Action<PointerEvent> OnEmptyRaycast;

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        base.Raycast(pointer, hits);
        if (hits.Count == 0)
        {
            OnEmptyRaycast?.Invoke(pointer);
            return;
        }
        OnRaycast?.Invoke(hits, pointer);
        if (hits.Count == 0)
            hits.Add(new() { SceneObject = GameCamera.Instance == null ? null : GameCamera.Instance.SceneObject, Picker = this });
    }
}
