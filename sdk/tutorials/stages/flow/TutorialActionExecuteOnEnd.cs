namespace Vantor.SDK;

/// <summary>Starts another tutorial when the root stops, also when it is stopped half-way. Only the last such stage of a root counts.</summary>
public class TutorialActionExecuteOnEnd : TutorialAction
{
    static readonly UntilStop<Tutorial> Registered = new((_, actions) =>
    {
        if (Tutorial.InScene(actions) is var tutorial && tutorial != null)
            tutorial.Begin();
    });

    public Tutorial Actions;

    protected override void Begin()
    {
        Registered[Root] = Actions;
        Complete();
    }
}
