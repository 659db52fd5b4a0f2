namespace Vantor.Game;

/// <summary>Makes the targets walk along a path, to its end.</summary>
public class TutorialActionMovePath : TutorialActionWalk
{
    public BezierPath Path;

    protected override bool StartWalk(Unit unit) => unit.Move(Path);

    protected override void Begin()
    {
        if (Path != null)
        {
            base.Begin();
            return;
        }
        EngineLog.Error("Path not specified!", this);
        Complete();
    }
}
