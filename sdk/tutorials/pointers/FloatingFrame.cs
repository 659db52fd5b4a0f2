namespace Vantor.SDK;

/// <summary>A frame around its target, with an arrow on its border or a hand if wanted.</summary>
public class FloatingFrame : FloatingElement
{
    const float SparkMargin = 40;

    [Description("room around the target: left, bottom, right, top")]
    public Vector4 Padding;

    [Stored, Description("gets the size of the frame")]
    RectTransform sizeTransform;

    [Stored, MayBeLeftOut, Description("an effect whose shape follows the size")]
    Particles part;

    [Stored, MayBeLeftOut, Description("carries the arrow on the border")]
    RectTransform arrowRotation;

    [Stored, MayBeLeftOut, Description("carries the hand")]
    RectTransform hand;

    public void SetMode(bool arrowShown, bool handShown)
    {
        arrowRotation.SceneObject.SetActive(arrowShown);
        hand.SceneObject.SetActive(handShown);
    }

    public override void SetPadding(Vector4 padding) => Padding = padding;

    /// <summary>Puts the arrow on the border: 0 at the top, 90 at the left, 180 at the bottom.</summary>
    public override void SetRotation(float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        arrowRotation.AnchorMin = arrowRotation.AnchorMax = new(0.5f - sin / 2, 0.5f + cos / 2);
        arrowRotation.LocalEuler = new(0, 0, angle);
    }

    protected override void OnUpdate(TargetElement left, TargetElement right, float mix)
    {
        var (size, position) = GetSizeAndPos(left);
        if (left.Target != right.Target)
        {
            var next = GetSizeAndPos(right);
            (size, position) = (left.Ease(size, next.Size, mix), left.Ease(position, next.Position, mix));
        }
        Transform.LocalPosition = new(position + new Vector2(Padding.Z - Padding.X, Padding.W - Padding.Y) / 2, 0);
        sizeTransform.SizeDelta = size += new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        part.ShapeScale = new(size + new Vector2(SparkMargin), 0);
    }

    (Vector2 Size, Vector2 Position) GetSizeAndPos(TargetElement step)
    {
        var target = step.Target;
        if (target is RectTransform rect)
            return (Project(new(rect.Rect.Center, 0), new(rect.Size, 0), rect.LocalToWorld, step.Space).Size, step.GetPosition(canvasRectT));
        if (target.SceneObject.Get<HitBox>() is { } box)
            return Project(box.Center, box.Size, target.LocalToWorld, step.Space);
        if (FloatingGUI.TryGetSize(target, out var center, out var size))
            return Project(target.Position + center, size, Matrix4x4.Identity, step.Space);
        return (Vector2.Zero, step.GetPosition(canvasRectT));
    }

    /// <summary>The smallest rectangle on the canvas that holds the eight corners of a box.</summary>
    (Vector2 Size, Vector2 Position) Project(Vector3 center, Vector3 size, Matrix4x4 toWorld, CoordSpace space)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (var i = 0; i < 8; i++)
        {
            var corner = center + size * (new Vector3(i & 1, (i >> 2) & 1, (i >> 1) & 1) - new Vector3(0.5f));
            var point = GetPosition(Vector3.Transform(corner, toWorld), Vector3.Zero, canvasRectT, space);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return (max - min, (min + max) / 2);
    }
}
