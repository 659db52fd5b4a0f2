namespace Vantor.SDK;

/// <summary>
/// Gives the parts of its object other rectangles while the screen is upright, or nearly square. The children Upright and Square hold them: empty
/// trees whose objects are named like the parts. What they leave out stays as it is.
/// </summary>
public class UprightLayout : SceneComponent
{
    // A lying screen with a smaller ratio than this, such as 4:3, is nearly square.
    const float SquareRatio = 1.45f;

    readonly List<(RectTransform Part, Place Usual)> moved = [];
    Transform applied;

    /// <summary>Changes the rectangles if the screen has another shape than at the last call.</summary>
    public void Apply()
    {
        var screen = GameLoop.ScreenSize;
        var wanted = !GUIManager.IsLandscape ? Transform.Find("Upright") : screen.X < screen.Y * SquareRatio ? Transform.Find("Square") : null;
        if (wanted == applied)
            return;
        foreach (var (part, usual) in moved)
            usual.GiveTo(part);
        moved.Clear();
        applied = wanted;
        if (wanted != null)
            Move(Transform, wanted);
    }

    protected override void WhenEnabled()
    {
        GUIManager.OnDimentionChangeGlobal += Apply;
        Apply();
    }

    protected override void WhenDisabled() => GUIManager.OnDimentionChangeGlobal -= Apply;

    void Move(Transform owner, Transform places)
    {
        for (var i = 0; i < places.ChildCount; i++)
        {
            var place = (RectTransform)places.Child(i);
            if (owner.Find(place.ObjectName) is not RectTransform part)
            {
                EngineLog.Error($"The layout {applied.ObjectName} has a place for {place.ObjectName}, which does not exist.", place);
                continue;
            }
            moved.Add((part, Place.Of(part)));
            Place.Of(place).GiveTo(part);
            Move(part, place);
        }
    }

    readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, Vector3 Scale)
    {
        public static Place Of(RectTransform rect) => new(rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale);

        public void GiveTo(RectTransform rect)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (AnchorMin, AnchorMax, Pivot);
            (rect.SizeDelta, rect.AnchoredPosition, rect.LocalScale) = (Size, Position, Scale);
        }
    }
}
