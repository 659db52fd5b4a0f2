namespace Vantor.SDK;

/// <summary>The zoom value, from 0 (closest) to 1 (farthest), its named levels, and the methods that change it.</summary>
public partial class GameCamera
{
    public enum ZoomLevel : byte
    {
        Close = 0,
        Normal = 1,
        Far = 2,
        Swipe = 3,
        NearClose = 4,
    }

    public class ZoomInfo
    {
        [Description("from 0 (closest) to 1 (farthest)")] public float Value;

        [Description("the player's own zooming comes to rest here")]
        public bool UseForSnapping = true;
    }

    /// <summary>Owner of the restriction while a zoom is animated.</summary>
    static readonly object zoomBlocker = new();

    [Stored, Description("half the height of the view in world units, at zoom 0 and 1. With perspective, the negative distance from the ground along the view")]
    float minZoom = -80, maxZoom = -270;

    public ZoomLevel DefaultZoomLevel = ZoomLevel.Normal;

    [Stored, Description("seconds")]
    float zoomDuration = 1;

    [Stored, Description("how quickly the zoom returns into its bounds, a second")]
    float zoomClampSpeed = 2;

    [Stored, Description("zooms out no farther than the scene's border has room for")]
    bool limitZoomToBorders;

    [Description("one for each ZoomLevel, in that order")]
    public ZoomInfo[] ZoomLevels = [];

    readonly List<float> _snapZooms = [];
    float _minZoomValue, _maxZoomValue = 1, _zoomPrev, _zoom, _zoomTarget, _maxZoomCalculated = 1;
    Coroutine _zoomRoutine, clampRoutine;

    public static event Action<float> OnZoom;

    /// <summary>The zoom. Setting it has no effect while zooming is restricted.</summary>
    public float zoom
    {
        get => _zoom;
        set
        {
            if (!IsZoomAllowed)
                return;
            SetZoom(value);
        }
    }

    public float zoomTarget => IsZooming ? _zoomTarget : _zoom;
    public bool IsZooming => _zoomRoutine != null;
    public float ZoomDuration => zoomDuration;
    public float DefaultZoom { get; set; }

    static bool IsZoomAllowed => (_currentRestrictions & Restrictions.Zoom) == 0;

    public void Zoom(ZoomLevel level, bool instant = false) => Zoom(GetZoomValue(level), instant);
    public void Zoom(float level, bool instant = false) => FreeZoom(ClampZoom(level), instant);

    /// <summary>Zooms to a value that may lie outside 0 to 1.</summary>
    public void FreeZoom(float level, bool instant = false)
    {
        if (!IsShowAllowed)
            return;
        _zoomTarget = level;
        StopZoom();
        // This request takes priority over the rest of an earlier gesture.
        StopGesture();
        if (instant || level == _zoom)
            SetZoom(level);
        else
            _zoomRoutine = StartCoroutine(AnimateZoom(level));
    }

    public float ClampZoom(float zoomValue)
    {
        if (float.IsFinite(zoomValue))
            return Math.Clamp(zoomValue, 0, 1);
        EngineLog.Error(FormattableString.Invariant($"Trying to set zoom to {zoomValue}"), this);
        return _zoom;
    }

    /// <summary>Animates the player's zoom to the next snap level, or back into its bounds.</summary>
    public void ClampZoom() => this.StartCoroutine(ClampZoomRoutine(false), ref clampRoutine);

    public float GetZoomValue(ZoomLevel level) => ZoomLevels[(int)level].Value;

    public void SetZoomValue(ZoomLevel level, float value)
    {
        ZoomLevels[(int)level].Value = value;
        ZoomInit();
    }

    public void SetZoomMinMax(float min, float max) => (minZoom, maxZoom) = (min, max);

    public string GetZoomLabel(int index) => ((ZoomLevel)index).ToString();

    /// <summary>Ignores all restrictions.</summary>
    public void SetZoom(float value)
    {
        if (!float.IsFinite(value))
            return;
        (_zoomPrev, _zoom) = (_zoom, value);
        var result = ShownSize;
        if (MainCamera.Orthographic)
            MainCamera.Size = MathF.Max(result, 0.1f);
        else
            _cameraOffset = Rig.Forward * result;
        OnZoom?.Invoke(value);
    }

    public float GetZoomResult(float zoom) => minZoom + zoom * ZoomMultiplier * (maxZoom - minZoom);
    public float ZoomResultToZoom(float cameraSize) => (cameraSize / ZoomMultiplier - minZoom) / (maxZoom - minZoom);

    /// <summary>Which of the resting levels is nearest; -1 when there are none.</summary>
    public int GetNearestZoomLevelIndex(float zoomValue)
    {
        var nearest = _snapZooms.Count - 1;
        for (var i = nearest - 1; i >= 0; i--)
            if (MathF.Abs(_snapZooms[i] - zoomValue) < MathF.Abs(_snapZooms[nearest] - zoomValue))
                nearest = i;
        return nearest;
    }

    public void CalculateMaxZoom() =>
        _maxZoomCalculated = limitZoomToBorders && Border != null ? Border.FindMaxZoom(0.05f, GameCameraBorder.Axis.Both) : 1;

    public void ZoomInit()
    {
        if (!ZoomLevels.IsInRange((int)DefaultZoomLevel))
            throw new InvalidOperationException($"{nameof(ZoomLevels)} of \"{ObjectName}\" needs an entry for {DefaultZoomLevel}.");
        DefaultZoom = GetZoomValue(DefaultZoomLevel);
        (_minZoomValue, _maxZoomValue) = (float.MaxValue, float.MinValue);
        _snapZooms.Clear();
        foreach (var level in ZoomLevels)
        {
            (_minZoomValue, _maxZoomValue) = (MathF.Min(_minZoomValue, level.Value), MathF.Max(_maxZoomValue, level.Value));
            if (level.UseForSnapping)
                _snapZooms.Add(level.Value);
        }
        _snapZooms.Sort();
    }

    float ZoomMultiplier => Border == null ? 1 : Border.ZoomMultiplier;

    /// <summary>The size of the view at the current zoom, limited by the border.</summary>
    float ShownSize => GetZoomResult(_maxZoomCalculated * _zoom);

    /// <summary>Returns the zoom at which the view is larger by the factor. The player's zoom stays within 0 to 1.</summary>
    float Scaled(float zoom, float factor) =>
        Math.Clamp(zoom + GetZoomResult(zoom) * (factor - 1) / (ZoomMultiplier * (maxZoom - minZoom)), 0, 1);

    /// <summary>Multiplying 0 has no effect, so a closing pinch starts from slightly above 0.</summary>
    float Pinched(float factor) => Math.Clamp((factor > 1 ? MathF.Max(_zoom, 0.05f) : _zoom) * factor, 0, 1);

    void StopZoom()
    {
        isReturning = false;
        if (this.StopCoroutine(ref _zoomRoutine))
            Unblock(zoomBlocker);
    }

    void StopGesture()
    {
        this.StopCoroutine(ref clampRoutine);
        this.StopCoroutine(ref wheelRoutine);
    }

    IEnumerator AnimateZoom(float level)
    {
        Block(zoomBlocker, Restrictions.Zoom);
        var zoomStart = _zoom;
        for (float prog = 0; prog < 1; prog += ShareOf(zoomDuration))
        {
            SetZoom(zoomStart + (level - zoomStart) * (1 - MathF.Cos(MathF.PI * prog)) / 2);
            yield return null;
        }
        SetZoom(level);
        Unblock(zoomBlocker);
        _zoomRoutine = null;
    }

    /// <summary>The opening zoom of a scene, which starts a little farther away.</summary>
    IEnumerator ZoomStart()
    {
        var from = DefaultZoom + 0.25f;
        if (limitZoomToBorders)
            from = MathF.Min(from, 1);
        for (float weight = 0; weight < 1; weight += FrameTime.Delta * 0.75f)
        {
            SetZoom(float.Lerp(from, DefaultZoom, weight));
            yield return null;
        }
        SetZoom(DefaultZoom);
        _zoomRoutine = null;
    }

    IEnumerator ClampZoomRoutine(bool aroundPointer)
    {
        var zoomStart = _zoomPrev;
        zoom = ClampZoom(_zoom);
        yield return null;
        var targetZoom = RestingZoom(zoomStart);
        while (MathF.Abs(targetZoom - _zoom) >= 0.001f)
        {
            var next = float.Lerp(_zoom, targetZoom, Math.Clamp(FrameTime.Delta * zoomClampSpeed, 0, 1));
            if (aroundPointer)
                ZoomAround(Pointer.Position, next);
            else
                zoom = next;
            yield return null;
        }
        zoom = targetZoom;
        clampRoutine = null;
    }

    /// <summary>Returns the next snap level in the direction in which the player last zoomed.</summary>
    float RestingZoom(float zoomStart)
    {
        if (_snapZooms.Count == 0)
            return Math.Clamp(_zoom, _minZoomValue, _maxZoomValue);
        var nearest = GetNearestZoomLevelIndex(zoomStart);
        return _snapZooms.Get(nearest + (_zoom < zoomStart ? -1 : 1), _snapZooms[nearest]);
    }

    /// <summary>Zooms with two fingers, and moves the ground between them along with them.</summary>
    IEnumerator PitchZoomRoutine()
    {
        StopGesture();
        if (Pointer.TouchCount < 2)
            yield break;
        var touchIDs = (Pointer.Touch(0).Id, Pointer.Touch(1).Id);
        Vector2? oldMiddle = null;
        float oldTouchDistance = 0;
        while (Pointer.TouchCount >= 2 && (Pointer.Touch(0).Id, Pointer.Touch(1).Id) == touchIDs)
        {
            Vector2 first = Pointer.Touch(0).Position, second = Pointer.Touch(1).Position, middle = (first + second) / 2;
            var distance = Vector2.Distance(first, second);
            if (oldMiddle is { } old)
            {
                _scrollOffset += GroundShift(old);
                // No zoom can be computed while both fingers are on the same pixel.
                if (distance > 0 && oldTouchDistance > 0)
                    zoom = Pinched(oldTouchDistance / distance);
                _scrollOffset -= GroundShift(middle);
            }
            (oldMiddle, oldTouchDistance) = (middle, distance);
            yield return null;
        }
        ClampZoom();
    }

    /// <summary>From the middle of the view to the ground point under a pixel.</summary>
    Vector3 GroundShift(Vector2 pixel)
    {
        float height = Math.Max(Camera.PixelHeight, 1);
        var inView = (pixel * 2 - new Vector2(Camera.PixelWidth, height)) * (Camera.Size / height);
        var shift = Vector3.Transform(new(inView, 0), Rig.Rotation);
        return new(shift.X + _scrollMod.X * shift.Y, 0, shift.Z + _scrollMod.Z * shift.Y);
    }

    /// <summary>Returns this frame's duration as a fraction of the given time, or 1 when that time is 0.</summary>
    static float ShareOf(float seconds) => seconds > 0 ? FrameTime.Delta / seconds : 1;
}
