namespace Vantor.SDK;

/// <summary>Places its children on markers, with the markers' rotation. Children without a marker go on the last one.</summary>
public class FixedLayoutGroup : LayoutBase
{
    [Stored] RectTransform[] Positions = [];

    public override void InputVertical() { }

    public override void SetLayoutHorizontal() { }

    public override void SetLayoutVertical()
    {
        if (Positions.Length == 0)
            return;
        for (var i = 0; i < Children.Count; i++)
            SetChildRotation(Children[i], Positions.GetClamped(i));
    }

    static void SetChildRotation(RectTransform target, RectTransform source)
    {
        if (target == null || source == null)
            return;
        target.Rotation = source.Rotation;
        target.Position = source.Position;
    }
}
