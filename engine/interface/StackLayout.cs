namespace Vantor.Engine;

/// <summary>
/// Places children one after another along one axis. A child keeps its own length unless it has a <see cref="LayoutItem"/> or a
/// <see cref="SizeFitter"/> that sets it, or the layout controls the lengths.
/// </summary>
public abstract class StackLayout : LayoutBase
{
    [field: Stored] public float Spacing { get; set => Change(ref field, value); }
    [field: Stored, Description("gives every child the width that its content wants")]
    public bool ControlWidth { get; set => Change(ref field, value); }
    [field: Stored, Description("gives every child the height that its content wants")]
    public bool ControlHeight { get; set => Change(ref field, value); }
    [field: Stored, Description("shares free width among all children")]
    public bool ExpandWidth { get; set => Change(ref field, value); }
    [field: Stored, Description("shares free height among all children")]
    public bool ExpandHeight { get; set => Change(ref field, value); }
    [field: Stored, Description("the last child comes first")]
    public bool Reversed { get; set => Change(ref field, value); }

    protected abstract int StackAxis { get; }

    public sealed override void InputHorizontal() { base.InputHorizontal(); Measure(0); }
    public sealed override void InputVertical() => Measure(1);
    public sealed override void SetLayoutHorizontal() => Place(0);
    public sealed override void SetLayoutVertical() => Place(1);

    void Measure(int axis)
    {
        Vector3 total = default;
        foreach (RectTransform child in Children)
        {
            Vector3 size = Wanted(child, axis);
            total = axis == StackAxis ? total + size : Vector3.Max(total, size);
        }
        float extra = Padding.Along(axis) + (axis == StackAxis ? Spacing * Math.Max(0, Children.Count - 1) : 0);
        SetInput(total.X + extra, total.Y + extra, total.Z, axis);
    }

    void Place(int axis)
    {
        if (axis == StackAxis)
            PlaceAlong(axis);
        else
            PlaceAcross(axis);
    }

    void PlaceAcross(int axis)
    {
        float inner = Area.Size[axis] - Padding.Along(axis);
        foreach (RectTransform child in Children)
        {
            Vector3 wanted = Wanted(child, axis);
            float length = wanted.Z > 0 ? Math.Max(wanted.X, inner) : Math.Max(wanted.X, Math.Min(wanted.Y, inner));
            PlaceIn(child, axis, StartOffset(axis, length), length);
        }
    }

    void PlaceAlong(int axis)
    {
        float size = Area.Size[axis], min = TotalMin(axis), preferred = TotalPreferred(axis), flexible = TotalFlexible(axis);
        // When space is short, all children shrink evenly towards their minimum. Spare space goes to the flexible ones.
        float shrink = preferred > min ? Math.Clamp((size - min) / (preferred - min), 0, 1) : 1;
        float share = flexible > 0 ? Math.Max(0, size - preferred) / flexible : 0;
        float used = Math.Max(min, flexible > 0 ? size : Math.Min(preferred, size));
        float position = StartOffset(axis, used - Padding.Along(axis));
        for (int i = 0; i < Children.Count; i++)
        {
            RectTransform child = Children[Reversed ? Children.Count - 1 - i : i];
            Vector3 wanted = Wanted(child, axis);
            float length = wanted.X + (wanted.Y - wanted.X) * shrink + wanted.Z * share;
            PlaceIn(child, axis, position, length);
            position += length + Spacing;
        }
    }

    /// <summary>A child that keeps its own length is aligned within the space that it was given.</summary>
    void PlaceIn(RectTransform child, int axis, float position, float length)
    {
        if (Controls(child, axis))
            PlaceChild(child, axis, position, length);
        else
            PlaceChild(child, axis, position + (length - child.Size[axis]) * AlignmentOn(axis));
    }

    bool Controls(RectTransform child, int axis) =>
        (axis == 0 ? ControlWidth : ControlHeight) || child.Item is { } item && item.States(axis) || child.Fitter is { } fitter && fitter.Fits(axis);

    /// <summary>Returns the minimum, preferred and flexible length of a child.</summary>
    Vector3 Wanted(RectTransform child, int axis)
    {
        bool expands = axis == 0 ? ExpandWidth : ExpandHeight;
        if (!Controls(child, axis) || !child.SceneObject.ActiveSelf)
            return new(child.Size[axis], child.Size[axis], expands ? 1 : 0);
        float flexible = Layout.Flexible(child, axis);
        return new(Layout.Min(child, axis), Layout.Preferred(child, axis), expands ? Math.Max(1, flexible) : flexible);
    }
}
