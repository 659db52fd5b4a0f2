using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Scales a room's picture so that it covers this rectangle, whatever the shapes of the two.</summary>
public class RoomPictureFitter : SceneComponent
{
    [Stored] InteriorView view;
    [Stored, Description("a centred child, which is scaled and gets the visible size in the picture's units")] RectTransform viewport;
    [Stored, Description("these get the size of the picture")] RectTransform[] pictureRects = [];

    protected override void WhenEnabled() => view.OnRoomLoad += Fit;

    protected override void WhenDisabled() => view.OnRoomLoad -= Fit;

    protected override void WhenResized() => Fit();

    void Fit()
    {
        var (area, picture) = (((RectTransform)Transform).Size, view.SizeRoom);
        if (picture.X <= 0 || picture.Y <= 0 || area.X <= 0 || area.Y <= 0)
            return;
        var scale = Math.Max(area.X / picture.X, area.Y / picture.Y);
        (viewport.LocalScale, viewport.SizeDelta) = (new Vector3(scale, scale, 1), area / scale);
        foreach (var rect in pictureRects)
            (rect.SizeDelta, rect.AnchoredPosition) = (picture, Vector2.Zero);
    }
}
