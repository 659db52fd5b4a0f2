namespace Vantor.Engine;

/// <summary>
/// Places the children of its rectangle. A layout class reports what it needs in the input steps and places its children
/// in the layout steps; positions count from the left and from the top edge. Axis 0 is horizontal, 1 vertical.
/// </summary>
[Needs(typeof(RectTransform))]
public abstract class LayoutBase : SceneComponent
{
    readonly List<RectTransform> children = [], shown = [];
    Vector3 width, height;

    [field: Stored, Description("left, bottom, right, top")] public Padding Padding { get; set => Change(ref field, value); }
    [field: Stored] public Anchor ChildAlignment { get; set => Change(ref field, value); } = Anchor.TopLeft;

    [field: Stored, Description("a child that hides keeps its room until the layout itself is shown anew, so that no button comes to lie where another one was")]
    public bool KeepsRoom { get; set => Change(ref field, value); }

    /// <summary>The active children that take part, in sibling order; gathered by <see cref="InputHorizontal"/>.</summary>
    public IReadOnlyList<RectTransform> Children => children;

    protected RectTransform Area => (RectTransform)Transform;

    public virtual void InputHorizontal()
    {
        children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i) is RectTransform child && (TakesPart(child) || (KeepsRoom && shown.Contains(child))))
                children.Add(child);
        if (!KeepsRoom)
            return;
        shown.Clear();
        shown.AddRange(children);
    }

    public abstract void InputVertical();
    public abstract void SetLayoutHorizontal();
    public abstract void SetLayoutVertical();

    public float TotalMin(int axis) => Total(LayoutSize.Min, axis);
    public float TotalPreferred(int axis) => Total(LayoutSize.Preferred, axis);
    public float TotalFlexible(int axis) => Total(LayoutSize.Flexible, axis);

    /// <summary>Requests a new layout of the children before the next drawing.</summary>
    public void MarkForLayout() => Layout.Mark(Transform);

    internal float Total(LayoutSize kind, int axis) => (axis == 0 ? width : height)[(int)kind];

    /// <summary>Reports what the group needs along an axis, padding included.</summary>
    protected void SetInput(float min, float preferred, float flexible, int axis) =>
        (axis == 0 ? ref width : ref height) = new(min, preferred, flexible);

    /// <summary>Where a block of this length begins, by the alignment of the children.</summary>
    protected float StartOffset(int axis, float length)
    {
        float free = Area.Size[axis] - length - Padding.Along(axis);
        return (axis == 0 ? Padding.Left : Padding.Top) + free * AlignmentOn(axis);
    }

    /// <summary>0 for left or top, 0.5 for the middle, 1 for right or bottom.</summary>
    protected float AlignmentOn(int axis) => axis == 0 ? ChildAlignment.Point().X : 1 - ChildAlignment.Point().Y;

    /// <summary>Puts a child's left or top edge at a position, and gives it a length when one is stated.</summary>
    protected void PlaceChild(RectTransform child, int axis, float position, float? length = null) =>
        child.PlaceFromStart(axis, position, length ?? child.Size[axis]);

    /// <summary>Sets a property that the layout depends on.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (Equality.AreEqual(field, value))
            return;
        field = value;
        MarkForLayout();
    }

    protected override void WhenEnabled()
    {
        shown.Clear();
        Register(this);
    }

    protected override void WhenDisabled() => Register(null);
    protected override void WhenChildrenChanged() => MarkForLayout();

    static bool TakesPart(RectTransform child) => child.SceneObject.ActiveSelf && child.Item is not { IgnoreLayout: true };

    void Register(LayoutBase? group)
    {
        MarkForLayout();
        Area.Group = group;
        MarkForLayout();
    }
}
