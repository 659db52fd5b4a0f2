namespace Vantor.SDK;

/// <summary>The wheel of a mouse zooms as two fingers do, around the ground point under the pointer.</summary>
public partial class GameCamera
{
    /// <summary>One step of the wheel zooms like a pinch by this factor.</summary>
    const float WheelStep = 1.2f;

    /// <summary>How quickly the zoom follows the wheel, per second.</summary>
    const float WheelSpeed = 14;

    Coroutine wheelRoutine;
    float wheelTarget;

    void TurnWheel(float steps)
    {
        if (!changeZoomByTouch || !IsZoomAllowed || IsPointerOverUIObject())
            return;
        wheelTarget = Scaled(wheelRoutine == null ? _zoom : wheelTarget, MathF.Pow(WheelStep, -steps));
        if (wheelRoutine != null)
            return;
        // The player's input cancels the opening zoom.
        StopZoom();
        StopGesture();
        wheelRoutine = StartCoroutine(WheelRoutine());
    }

    IEnumerator WheelRoutine()
    {
        do
        {
            ZoomAround(Pointer.Position, float.Lerp(_zoom, wheelTarget, 1 - MathF.Exp(-WheelSpeed * FrameTime.Delta)));
            yield return null;
        }
        while (MathF.Abs(wheelTarget - _zoom) > 0.002f && IsZoomAllowed);
        wheelRoutine = null;
        this.StartCoroutine(ClampZoomRoutine(true), ref clampRoutine);
    }

    /// <summary>Zooms so that the ground under a pixel stays there.</summary>
    void ZoomAround(Vector2 pixel, float value)
    {
        var before = GroundShift(pixel);
        SetZoom(value);
        _scrollOffset += before - GroundShift(pixel);
    }
}
