namespace Vantor.SDK;

/// <summary>Changes an achievement from outside its observer.</summary>
public class TutorialActionAchievement : TutorialAction
{
    public enum ActionType : byte
    {
        Unlock = 0,
        Increment = 1,
        Set = 2,
        Discard = 3,
    }

    [Id(typeof(AchievementDatabase))]
    public int id = -1;

    public ActionType action;
    [Description("the amount for Increment and Set")] public int steps;

    protected override void Begin()
    {
        var manager = AchievementManager.Current;
        switch (action)
        {
            case ActionType.Unlock:
                manager.Unlock(id);
                break;
            case ActionType.Increment:
                manager.Increment(id, steps);
                break;
            case ActionType.Set:
                manager.Set(id, steps);
                break;
            case ActionType.Discard:
                manager.Discard(id);
                break;
        }
        Complete();
    }
}
