namespace Vantor.SDK;

/// <summary>An arrow whose first child bounces once a second.</summary>
public class TutorialArrow : FloatingElement
{
    const float BounceSpeed = 2;

    /// <summary>The room that it needs above its tip, with its bounce, and the height of the counters above that.</summary>
    const float Height = 140, Counters = 60;

    [Description("shapes the way between the two ends of the bounce")]
    public Curve tweenerCurve = Curve.EaseInOut();

    public Vector3 fromScale = new(0.9f, 1.1f, 1), toScale = new(1.1f, 0.9f, 1);
    public Vector3 fromPosition = new(0, -20, 0), toPosition = new(0, 20, 0);

    FloatLinearTweener tweener;
    float ownRotation;
    bool isAtEdge;

    public override void Set(Transform target, Vector3 offset, Easing.EaseFunction easing = null, object owner = null)
    {
        base.Set(target, offset, easing, owner);
        (ownRotation, isAtEdge) = (0, false);
        if (Space == CoordSpace.WorldSpace)
            MakeRoom(target);
    }

    public override void SetRotation(float rotation)
    {
        ownRotation += rotation;
        Transform.Turn(new(0, 0, rotation));
    }

    /// <summary>While a target on the map is off the screen, the arrow stays at the edge and points towards it.</summary>
    protected override void OnUpdate(TargetElement left, TargetElement right, float mix)
    {
        base.OnUpdate(left, right, mix);
        // It stands above what its target asks for or counts down.
        if (ownRotation == 0 && left.Space == CoordSpace.WorldSpace && Bubbles.TopOf(left.Target) is { } top && GetPosition(top, Vector3.Zero, canvasRectT) is var tip)
            Transform.LocalPosition = new(tip.X, MathF.Max(Transform.LocalPosition.Y, tip.Y), 0);
        var screen = canvasRectT.Rect;
        var way = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) - screen.Center;
        var reach = Math.Max(Math.Abs(way.X) / screen.Width, Math.Abs(way.Y) / screen.Height) * 2;
        var wasAtEdge = isAtEdge;
        isAtEdge = left.Space == CoordSpace.WorldSpace && reach > 1;
        if (isAtEdge)
        {
            Transform.LocalPosition = new(screen.Center + way / reach, 0);
            Transform.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)));
        }
        else
        {
            if (wasAtEdge)
                Transform.LocalEuler = new(0, 0, ownRotation);
            // The top of a high building may be so near the edge that only the tip would be seen.
            if (left.Space == CoordSpace.WorldSpace && ownRotation == 0)
                Transform.LocalPosition = Transform.LocalPosition with { Y = MathF.Min(Transform.LocalPosition.Y, screen.Max.Y - Height) };
        }
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (tweener == null)
            tweener = Transform.Child(0).SceneObject.Add<FloatLinearTweener>();
        tweener.Set(0, 0, 1, BounceSpeed, BounceSpeed, Bounce, TurnRound);
        tweener.ResetToBeginning();
        tweener.PlayForward();
    }

    /// <summary>Above a thing near the top of the view, it would cover the counters. The view of a player who looks elsewhere stays where it is.</summary>
    void MakeRoom(Transform target)
    {
        var camera = GameCamera.Instance;
        if (camera == null || camera.IsShowing || camera.IsZooming || Pointer.Held || target.SceneObject.Get<ISizeDefine>() is not { } sized)
            return;
        var seen = GameCamera.Camera.WorldToViewport(target.Position);
        if (seen is { X: > 0 and < 1, Y: > 0 and < 1 })
            camera.ShowWhole(sized, new(0, 0, 0, (Height + Counters) / canvasRectT.Rect.Height));
    }

    void Bounce(float value)
    {
        var share = Math.Clamp(tweenerCurve.Evaluate(value), 0, 1);
        tweener.Transform.LocalScale = Vector3.Lerp(fromScale, toScale, share);
        tweener.Transform.LocalPosition = Vector3.Lerp(fromPosition, toPosition, share);
    }

    void TurnRound(bool wasForward)
    {
        if (wasForward)
        {
            tweener.PlayReverse();
            return;
        }
        tweener.PlayForward();
        EndCycle();
    }
}
