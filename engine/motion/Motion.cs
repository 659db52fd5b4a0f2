namespace Vantor.Engine;

/// <summary>
/// Starts tweens in one line: <c>Motion.Move(Transform, there, 0.5f).OnComplete(Land)</c>. A curve maps 0..1 to 0..1, and the default one eases out.
/// </summary>
public static class Motion
{
    /// <summary>Moves the target to a world position.</summary>
    public static MotionHandle Move(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.Position, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.Position = run.Point(t));

    /// <summary>Moves the target to a local position.</summary>
    public static MotionHandle LocalMove(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.LocalPosition, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.LocalPosition = run.Point(t));

    /// <summary>Turns the shortest way to a rotation in the world.</summary>
    public static MotionHandle Turn(Transform target, Quaternion to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, Pack(target.Rotation), Pack(to), seconds, curve, static (run, t) =>
            run.Place.Rotation = Quaternion.Slerp(Unpack(run.From), Unpack(run.To), t));

    public static MotionHandle Scale(Transform target, Vector3 to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target, new(target.LocalScale, 0), new(to, 0), seconds, curve, static (run, t) => run.Place.LocalScale = run.Point(t));

    /// <summary>Fades an object's picture or text, or its whole subtree if the object has a <see cref="CanvasFade"/>.</summary>
    public static MotionHandle Alpha(SceneObject target, float to, float seconds, Func<float, float>? curve = null) =>
        MotionRun.Start(target.Transform, new(Tint.AlphaOf(target)), new(to), seconds, curve, static (run, t) => Tint.SetAlpha(run.Place.SceneObject, run.Number(t)));

    /// <summary>Interpolates between two numbers and passes each value to an action, until the target is destroyed.</summary>
    public static MotionHandle Value(SceneComponent target, float from, float to, float seconds, Action<float> apply, Func<float, float>? curve = null) =>
        MotionRun.Start(target.Transform, new(from), new(to), seconds, curve, static (run, t) => run.Apply!(run.Number(t)), apply);

    /// <summary>Stops all motions of a target where they are, without completing them.</summary>
    public static void KillAll(Transform target) => MotionRun.KillAll(target);

    static Vector4 Pack(Quaternion q) => new(q.X, q.Y, q.Z, q.W);
    static Quaternion Unpack(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
}
