namespace Vantor.SDK;

/// <summary>
/// Picks the interface's pictures under the pointer and lets handlers remove hits. A press whose hits were all removed still
/// counts as a press on the interface, and only the camera receives it.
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
