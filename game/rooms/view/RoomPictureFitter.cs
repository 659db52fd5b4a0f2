namespace Vantor.Game;

/// <summary>Scales a room's picture so that it covers this rectangle. In a tall one it leaves room above and below.</summary>
public class RoomPictureFitter : SceneComponent
{
    [Stored] InteriorView view;
    [Stored, Description("a centred child, which is scaled and gets the visible size in the picture's units")] RectTransform viewport;
    [Stored, Description("these get the size of the picture")] RectTransform[] pictureRects = [];
    [Stored, Description("so much of the picture's width is always visible; the steps lie in it")] float leastWidth = 960;

    protected override void WhenEnabled() => view.OnRoomLoad += Fit;

    protected override void WhenDisabled() => view.OnRoomLoad -= Fit;

    protected override void WhenResized() => Fit();

    void Fit()
    {
        var (area, picture) = (((RectTransform)Transform).Size, view.SizeRoom);
        if (picture.X <= 0 || picture.Y <= 0 || area.X <= 0 || area.Y <= 0)
            return;
        var scale = Math.Min(Math.Max(area.X / picture.X, area.Y / picture.Y), area.X / leastWidth);
        (viewport.LocalScale, viewport.SizeDelta) = (new Vector3(scale, scale, 1), area / scale);
        foreach (var rect in pictureRects)
            (rect.SizeDelta, rect.AnchoredPosition) = (picture, Vector2.Zero);
    }
}
