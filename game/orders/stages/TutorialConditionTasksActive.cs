/*
 * Recounts the orders in play at the start and on each global task update, completing when the
 * comparison holds.
 */
namespace Vantor.Game;

/// <summary>Waits until the number of orders in play compares with a value.</summary>
public class TutorialConditionTasksActive : TutorialConditionCount
{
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
        // With TaskID 4 and owners 4, 4 and 7 the count is 2; with -1 it is 3.
        var count = module.ActiveQuests.FindAll(quest => TaskID < 0 || quest.OwnerID == TaskID).Count;
        if (Compare(count, checkType, value))
            Complete();
    }
}
