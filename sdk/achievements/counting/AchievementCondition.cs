namespace Vantor.SDK;

/// <summary>A condition that tells its observer how many steps it has counted. Any other stage counts as one step.</summary>
public abstract class AchievementCondition : TutorialCondition
{
    public int Steps { get; protected set; }

    /// <summary>Whether its steps are added to the achievement's instead of replacing them.</summary>
    public virtual bool IsIncremental => true;

    protected override void Begin() => Steps = 0;
}
