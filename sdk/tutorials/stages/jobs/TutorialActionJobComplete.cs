/*
 * Finishes the jobs in each target's queue and, if asked, claims the products.
 */
namespace Vantor.SDK.Quests.Entities;

/// <summary>Finishes all jobs of the targets.</summary>
public class TutorialActionJobComplete : TutorialAction
{
    [Description("the products are collected too, as far as there is room")]
    public bool CollectDrop;

    protected override void Begin()
    {
        foreach (var queue in this.TargetQueues())
        {
            queue.FinishJobs();
            // Claiming comes after finishing, so that the products of the jobs just finished are
            // included.
            if (CollectDrop)
                queue.ClaimDropAll(false, null, DisplayType.Normal, ProcessMethod.Reject);
        }
        Complete();
    }
}
