namespace Vantor.SDK;

/// <summary>Tells whether the player is busy. What opens, speaks, moves the view or vanishes unasked asks here, and waits until he is not.</summary>
public static class PlayerHand
{
    /// <summary>In seconds. Who has done nothing for so long is idle, and what waits for anybody else waits no longer than this.</summary>
    public const float Patience = 12;

    /// <summary>In seconds: how long the next press may be on its way after a touch, and after one on the map, and how long the hand rests before it is still.</summary>
    const float Rest = 0.8f, MapRest = 1, StillRest = 1.5f;

    /// <summary>Who has dragged the map looks for so many seconds at what is there.</summary>
    const float LookAround = 5;

    /// <summary>In units of the interface.</summary>
    const float Reach = 200;

    /// <summary>Whether he presses something, works on the map or listens to a lesson. No window opens by itself then.</summary>
    public static bool IsBusy => Pointer.Held || (PressGuard.IsInWorld && FrameTime.ExactRealNow - PointerHub.LastInput < MapRest) || IsListening;

    /// <summary>Whether the speaker of a lesson talks to him.</summary>
    public static bool IsListening => WindowBase.Opened.Exists(static window => window.DelaysQueuedWindows);

    /// <summary>Whether something that moves now would move under his hand. Touches that answer a talk do not count.</summary>
    public static bool IsMoving => PointerHub.RestingTime < StillRest;

    /// <summary>Whether he looks at a part of the map that he has chosen. What he asked to see stays in view, with its arrow, until the next tap.</summary>
    public static bool IsLooking => ExShow.Shown != null || GameCamera.TimeSinceDrag < LookAround;

    public static bool IsIdle => PointerHub.RestingTime > Patience;

    /// <summary>Whether he may be about to press a thing.</summary>
    public static bool IsReachingFor(Transform thing) => PointerHub.RestingTime < Rest || IsNear(thing);

    public static bool IsNear(Transform thing)
    {
        if (thing is RectTransform area)
            return RectTransform.ScreenToLocal(area, Pointer.Position, GUIManager.Camera, out var pointer) && Vector2.Distance(pointer, area.Rect.Center) < Reach;
        var place = GameCamera.Camera.WorldToScreen(thing.Position);
        return Vector2.Distance(new(place.X, place.Y), Pointer.Position) < Reach * GUIManager.Canvas.Scale;
    }
}
