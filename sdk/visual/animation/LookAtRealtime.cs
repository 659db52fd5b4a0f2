namespace Vantor.SDK;

/// <summary>Turns and stretches something towards a target, as a beam or a rope.</summary>
public class LookAtRealtime : SceneComponent
{
    public Transform Target;

    protected override void EveryFrame()
    {
        if (Target == null)
            return;
        Transform.LookAt(Target.Position);
        Transform.LocalScale = Transform.LocalScale.SetZ(Vector3.Distance(Transform.Position, Target.Position));
    }
}
