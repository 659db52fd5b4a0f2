namespace Vantor.Game;

/// <summary>Keeps a speech bubble of any height on the screen, and hides its tail when it is far from the speaker.</summary>
[UpdateOrder(GameCamera.ExecutionOrder + 1)]
public class ScreenBoundBubbleDialog : ScreenBoundObject
{
    [Stored] SceneObject _dialogTail;

    [Stored, Description("the tail is shown up to this distance from the speaker; 0 leaves it alone")]
    float _showTailDistance;

    [Stored, Description("the higher this rectangle is, the larger the upper margin")]
    RectTransform _paddingAdjustmentObject;

    [Stored, Description("how many of its units make one unit of the margin")]
    float _paddingAdjustmentMultiplier = 1;

    protected override void AfterFrame()
    {
        base.AfterFrame();
        // The bubble fills more of a closer view, while a margin fills less of it.
        var closeness = GameCamera.Instance.GetZoomResult(GameCamera.Instance.DefaultZoom) / GameCamera.Camera.Size;
        _currentPadding.Y = _padding.Y + MathF.Abs(_paddingAdjustmentObject.Rect.Min.Y) / _paddingAdjustmentMultiplier * closeness * closeness;
        if (_dialogTail == null || _showTailDistance == 0)
            return;
        var offset = Vector3.Abs(Transform.LocalPosition);
        var distance = (offset.X + offset.Y + offset.Z) * (_changeWithZoom ? CalculateZoomOffset(_zoomOffset) : 1);
        _dialogTail.SetActive(distance <= _showTailDistance);
    }
}
