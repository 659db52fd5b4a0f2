namespace Vantor.Game;

/// <summary>Waits until the number of orders in play compares with a value.</summary>
public class TutorialConditionTasksActive : TutorialCondition
{
    public enum Kind
    {
        Less = 0,
        More = 1,
        Equal = 2,
        LessEqual = 3,
        MoreEqual = 4,
    }

    [Id(typeof(TaskDatabase)), Description("their generator; left out, any")] public int TaskID = -1;
    public Kind checkType = Kind.Equal;
    [Description("the number that the count is compared with")] public int value;

    protected override void Begin()
    {
        Tasks.OnGlobalUpdate += Check;
        Check(Tasks.Current);
    }

    protected override void End() => Tasks.OnGlobalUpdate -= Check;

    void Check(Tasks module)
    {
        var count = module.ActiveQuests.FindAll(quest => TaskID < 0 || quest.OwnerID == TaskID).Count;
        var holds = checkType switch
        {
            Kind.Less => count < value,
            Kind.More => count > value,
            Kind.LessEqual => count <= value,
            Kind.MoreEqual => count >= value,
            _ => count == value,
        };
        if (holds)
            Complete();
    }
}
