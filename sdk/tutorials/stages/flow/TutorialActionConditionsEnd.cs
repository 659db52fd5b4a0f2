namespace Vantor.SDK;

/// <summary>
/// Ends the opening of a tutorial, in which it only waits for its turn. Until this stage the tutorial is weak: the game is saved, and
/// the run is not counted. It has to stand in the tutorial's own list.
/// </summary>
public class TutorialActionConditionsEnd : TutorialAction
{
    protected override void WhenEnabled() => Tutorials.OnBegin += TutorialBegun;

    protected override void WhenDisabled() => Tutorials.OnBegin -= TutorialBegun;

    protected override void Begin()
    {
        if (Owner is Tutorial)
            Owner.IsWeak = false;
        Complete();
    }

    void TutorialBegun(Tutorial tutorial, int count)
    {
        if (ReferenceEquals(tutorial, Owner))
            tutorial.IsWeak = true;
    }
}
