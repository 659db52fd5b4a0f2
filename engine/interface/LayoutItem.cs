namespace Vantor.Engine;

/// <summary>Sets the sizes that a layout gives this rectangle, overriding those of texts, images and inner layouts. A negative size means not set.</summary>
[Needs(typeof(RectTransform))]
public class LayoutItem : SceneComponent
{
    [field: Stored, Description("negative means not set")] public virtual float minWidth { get; set => Change(ref field, value); } = -1;
    [field: Stored, Description("negative means not set")] public virtual float minHeight { get; set => Change(ref field, value); } = -1;
    [field: Stored, Description("negative means not set")] public virtual float preferredWidth { get; set => Change(ref field, value); } = -1;
    [field: Stored, Description("negative means not set")] public virtual float preferredHeight { get; set => Change(ref field, value); } = -1;
    [field: Stored, Description("its share of the free space; negative means not set")]
    public virtual float flexibleWidth { get; set => Change(ref field, value); } = -1;
    [field: Stored, Description("its share of the free space; negative means not set")]
    public virtual float flexibleHeight { get; set => Change(ref field, value); } = -1;

    [field: Stored, Description("the layout above leaves this rectangle alone")]
    public bool IgnoreLayout { get; set => Change(ref field, value); }

    internal float SizeFor(LayoutSize kind, int axis) => (kind, axis) switch
    {
        (LayoutSize.Min, 0) => minWidth,
        (LayoutSize.Min, _) => minHeight,
        (LayoutSize.Preferred, 0) => preferredWidth,
        (LayoutSize.Preferred, _) => preferredHeight,
        (_, 0) => flexibleWidth,
        _ => flexibleHeight,
    };

    /// <summary>Whether any size is set along the axis.</summary>
    internal bool States(int axis) => SizeFor(LayoutSize.Preferred, axis) >= 0 || SizeFor(LayoutSize.Min, axis) >= 0 || SizeFor(LayoutSize.Flexible, axis) >= 0;

    protected override void WhenEnabled() => Register(this);
    protected override void WhenDisabled() => Register(null);

    // A layout is asked for before and after each change, since the one above is found only while it does not leave this rectangle alone.
    void Register(LayoutItem? item)
    {
        Layout.Mark(Transform);
        ((RectTransform)Transform).Item = item;
        Layout.Mark(Transform);
    }

    void Change<T>(ref T field, T value)
    {
        if (Equality.AreEqual(field, value))
            return;
        Layout.Mark(Transform);
        field = value;
        Layout.Mark(Transform);
    }
}
