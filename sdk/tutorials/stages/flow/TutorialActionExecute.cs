namespace Vantor.SDK;

/// <summary>Calls what code has given it. Without that it does nothing, and serves as a label for jumps.</summary>
public class TutorialActionExecute : TutorialAction
{
    public Action Action;

    protected override void Begin()
    {
        Action?.Invoke();
        Complete();
    }
}
