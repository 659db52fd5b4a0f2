namespace Vantor.SDK;

/// <summary>Tells what the player may be about to press. What vanishes by itself waits until he is not.</summary>
public static class PlayerHand
{
    /// <summary>In units of the interface.</summary>
    const float Reach = 200;

    /// <summary>Seconds after a press or a movement of the mouse in which the next press may be on its way.</summary>
    const float Rest = 0.8f;

    public static bool IsReachingFor(Transform thing) => PointerHub.RestingTime < Rest || IsNear(thing);

    public static bool IsNear(Transform thing)
    {
        if (thing is RectTransform area)
            return RectTransform.ScreenToLocal(area, Pointer.Position, GUIManager.Camera, out var pointer) && Vector2.Distance(pointer, area.Rect.Center) < Reach;
        var place = GameCamera.Camera.WorldToScreen(thing.Position);
        return Vector2.Distance(new(place.X, place.Y), Pointer.Position) < Reach * GUIManager.Canvas.Scale;
    }
}
