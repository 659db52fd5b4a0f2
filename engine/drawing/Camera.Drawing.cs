namespace Vantor.Engine;

public partial class Camera
{
    [Description("the target to draw into; left out, the window")]
    public RenderTarget? Target;

    [Description("things farther along this direction are drawn earlier; the view's own direction if zero")]
    public Vector3 SortAxis;

    [Description("draws on top of the other cameras of its order")]
    public bool Overlay;

    [Description("the background colour; only that of the first camera of a target is used")]
    public Color Background = Color.Black;

    /// <summary>Set this while little of its picture can be seen. Software drawing then keeps the picture until the camera moves.</summary>
    public bool MayStandStill { get => List.MayStandStill; set => List.MayStandStill = value; }

    /// <summary>The direction along which things are sorted, with length 1.</summary>
    internal Vector3 DepthAxis => SortAxis == default ? Transform.Forward : Maths.Normalize(SortAxis);

    internal DrawView View { get; } = new();
    internal DrawList List { get; } = new();

    /// <summary>Draws what it sees at once, outside the frame's own drawing.</summary>
    /// <param name="target">What to draw into instead of <see cref="Target"/>.</param>
    /// <param name="layerMask">The layers to show instead of its own.</param>
    public void Render(RenderTarget? target = null, int? layerMask = null)
    {
        var own = Target;
        if (!ReferenceEquals(target, null))
            Target = target;
        try { Drawing.DrawNow(this, layerMask ?? LayerMask); }
        finally { Target = own; }
    }

    partial void ReadTargetSize(ref Int2 size)
    {
        if (Target != null)
            size = new Int2(Target.Width, Target.Height);
    }
}
