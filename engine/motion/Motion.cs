namespace Vantor.Engine;

/// <summary>Moves things in one line: <c>Motion.Move(Transform, there, 0.5f).OnComplete(Land)</c>. Curves take 0..1 to 0..1; without one it slows down to its end.</summary>
public static class Motion
{
    /// <summary>Leads to a place in the world.</summary>
    public static MotionHandle Move(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.Position, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.Position = run.Point(t));

    /// <summary>Leads to a place relative to the parent.</summary>
    public static MotionHandle LocalMove(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.LocalPosition, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.LocalPosition = run.Point(t));

    /// <summary>Turns the shortest way to a rotation in the world.</summary>
    public static MotionHandle Turn(Transform target, Quaternion to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, Pack(target.Rotation), Pack(to), seconds, curve, static (run, t) =>
            run.Place.Rotation = Quaternion.Slerp(Unpack(run.From), Unpack(run.To), t));

    public static MotionHandle Scale(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.LocalScale, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.LocalScale = run.Point(t));

    /// <summary>Fades an object's picture or text, or all below it where it has a <see cref="CanvasFade"/>.</summary>
    public static MotionHandle Alpha(SceneObject target, float to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target.Transform, new(Tint.AlphaOf(target)), new(to), seconds, curve, static (run, t) => Tint.SetAlpha(run.Place.SceneObject, run.Number(t)));

    /// <summary>Hands every value between two numbers to an action, as long as the target lives.</summary>
    public static MotionHandle Value(SceneComponent target, float from, float to, float seconds, Action<float> apply, Func<float, float>? curve = null) =>
        MotionRun.Start(target.Transform, new(from), new(to), seconds, curve, static (run, t) => run.Apply!(run.Number(t)), apply);

    /// <summary>Ends all that runs on a target where it is, without finishing it.</summary>
    public static void KillAll(Transform target) => MotionRun.KillAll(target);

    static Vector4 Pack(Quaternion q) => new(q.X, q.Y, q.Z, q.W);
    static Quaternion Unpack(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
