using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>An arrow whose first child bounces once a second.</summary>
public class TutorialArrow : FloatingElement
{
    const float BounceSpeed = 2;

    [Description("shapes the way between the two ends of the bounce")]
    public Curve tweenerCurve = Curve.EaseInOut();

    public Vector3 fromScale = new(0.9f, 1.1f, 1), toScale = new(1.1f, 0.9f, 1);
    public Vector3 fromPosition = new(0, -20, 0), toPosition = new(0, 20, 0);

    FloatLinearTweener tweener;

    public override void SetRotation(float rotation) => Transform.Turn(new(0, 0, rotation));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (tweener == null)
            tweener = Transform.Child(0).SceneObject.Add<FloatLinearTweener>();
        tweener.Set(0, 0, 1, BounceSpeed, BounceSpeed, Bounce, TurnRound);
        tweener.ResetToBeginning();
        tweener.PlayForward();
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
