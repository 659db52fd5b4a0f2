/*
 * Begin tests the stored play count. If that does not settle it, TutorialEnded tests the count
 * that each Tutorials.OnEnd passes, until IsMet holds for the watched tutorial.
 */
namespace Vantor.SDK;

/// <summary>Waits for the play count of another tutorial. While that one runs, it waits for its end.</summary>
public class TutorialConditionPlayCount : TutorialCondition
{
    public enum ConditionType
    {
        NotPlayed = 0,
        Played = 1,
        ExactValue = 2,
        MoreThan = 3,
        LessThan = 4,
    }

    public Tutorial Target;
    public ConditionType Type;
    [Description("the number to compare with, for the types that compare")] public short Count;

    Tutorial watched;

    protected override void Begin()
    {
        // The copy in the scene, where there is one, is the object to compare with in
        // TutorialEnded; Target itself is the fallback.
        watched = Tutorial.InScene(Target) is { } copy ? copy : Target;
        // A count that fits already is not enough while the tutorial runs, since its end may
        // change it.
        if (!Tutorials.IsPlaying(watched) && IsMet(Tutorials.PlayCount(watched)))
            Complete();
        else
            Tutorials.OnEnd += TutorialEnded;
    }

    protected override void End() => Tutorials.OnEnd -= TutorialEnded;

    void TutorialEnded(Tutorial tutorial, int count)
    {
        if (tutorial == watched && IsMet(count))
            Complete();
    }

    /// <summary>
    /// Count plays a part in the last three types: with Count 2, MoreThan needs 3 plays and
    /// LessThan accepts 0 or 1.
    /// </summary>
    bool IsMet(int count) => Type switch
    {
        ConditionType.NotPlayed => count == 0,
        ConditionType.Played => count > 0,
        ConditionType.ExactValue => count == Count,
        ConditionType.MoreThan => count > Count,
        _ => count < Count,
    };
}
