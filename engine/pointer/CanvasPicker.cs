/*
 * Turns the painters under the pointer into hits, for the picker's own canvas and for nested ones.
 * Raycast goes through all canvases, keeps those that IsMine traces up to its own, and adds a hit
 * per painter. The static list is scratch space shared by the pickers, so it is emptied before
 * each search and again at the end, when it would otherwise keep painters referenced.
 */
namespace Vantor.Engine;

/// <summary>Finds the pictures of its canvas under the pointer, with those of the canvases inside it that have no picker of their own.</summary>
[Needs(typeof(Canvas))]
public class CanvasPicker : PointerPicker
{
    static readonly List<UiPainter> found = [];

    internal override int Rank => SceneObject.Get<Canvas>() is { ViewCamera: { } camera } ? camera.Order * 2 + 1 : int.MaxValue;

    public override void Raycast(PointerEvent pointer, List<PointerHit> hits)
    {
        if (SceneObject.Get<Canvas>() is not { } own)
            return;
        foreach (Canvas canvas in Canvas.All)
        {
            if (canvas != own && !IsMine(canvas, own))
                continue;
            found.Clear();
            canvas.FindAt(pointer.Position, found);
            // Depth falls along the list: three painters get 3, 2 and 1.
            for (int i = 0; i < found.Count; i++)
                hits.Add(new()
                {
                    SceneObject = found[i].SceneObject, Picker = this, Depth = found.Count - i,
                    SortLayer = canvas.SortLayer.Value, SortOrder = canvas.SortOrder,
                    WorldPosition = found[i].Transform.Position, ScreenPosition = pointer.Position,
                });
        }
        found.Clear();
    }

    static bool IsMine(Canvas canvas, Canvas own)
    {
        for (Transform? t = canvas.Transform; t != null; t = t.Parent)
        {
            // This test must precede the picker test, because the own object carries a picker too
            // and would end the walk with false.
            if (t.SceneObject == own.SceneObject)
                return true;
            if (t.SceneObject.Get<CanvasPicker>() is { Enabled: true })
                return false;
        }
        return false;
    }
}
