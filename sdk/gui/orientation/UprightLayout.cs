namespace Vantor.SDK;

/// <summary>
/// Gives the parts of its object other rectangles while the screen is upright. The child Upright holds them: an empty tree whose objects are named
/// like the parts. What it leaves out stays as it is.
/// </summary>
public class UprightLayout : SceneComponent
{
    readonly List<(RectTransform Part, Place Lying, Place Upright)> parts = [];
    bool isUpright;

    /// <summary>Changes the rectangles if the screen has been turned since the last call.</summary>
    public void Apply()
    {
        if (parts.Count == 0)
            Collect(Transform, Transform.Find("Upright"));
        if (isUpright == !GUIManager.IsLandscape)
            return;
        isUpright = !isUpright;
        foreach (var (part, lying, upright) in parts)
            (isUpright ? upright : lying).GiveTo(part);
    }

    protected override void WhenEnabled()
    {
        GUIManager.OnDimentionChangeGlobal += Apply;
        Apply();
    }

    protected override void WhenDisabled() => GUIManager.OnDimentionChangeGlobal -= Apply;

    void Collect(Transform owner, Transform places)
    {
        for (var i = 0; i < places.ChildCount; i++)
        {
            var place = (RectTransform)places.Child(i);
            if (owner.Find(place.ObjectName) is not RectTransform part)
            {
                EngineLog.Error($"The upright layout has a place for {place.ObjectName}, which does not exist.", place);
                continue;
            }
            parts.Add((part, Place.Of(part), Place.Of(place)));
            Collect(part, place);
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
