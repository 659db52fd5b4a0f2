/*
 * Plays one state from one of two lists: StageAnimations while a job runs, otherwise
 * DropCountAnimations by the amount of the first waiting product. Queue events lead to Refresh,
 * which plays a state only when the index or the list has changed.
 */
namespace Vantor.Game;

/// <summary>Shows growth and waiting products as states of an animator, as on a fruit tree.</summary>
public class ItemTableAnimated : JobQueueView, ITableItem
{
    public Animator Anims;

    [Description("the states from the start of a job to its end")]
    public StringHashed[] StageAnimations = [];

    [Description("the states for 0, 1, 2 and more waiting units")]
    public StringHashed[] DropCountAnimations = [];

    StringHashed[] statesPrevious;
    int indexPrevious = -1;

    public EntityProduction Drop => Queue != null && Queue.GotDrop() ? Queue.drop[0] : null;

    public bool TryClaim() => Queue != null && Queue.ClaimDrop(true, ProcessMethod.Reject);

    protected override void ShowState()
    {
        // Forces the state to be played again even if nothing changed.
        indexPrevious = -1;
        Refresh();
    }

    protected override void OnJobBegin(ComponentJobQueueData queue, EntityJob job, bool inQueue) => ShowState();
    protected override void OnJobUpdate(ComponentJobQueueData queue, EntityJob job) => Refresh();
    protected override void OnDropUpdate(ComponentJobQueueData queue) => Refresh();

    void Refresh()
    {
        var job = Queue.GetCurrentJob();
        var states = job != null ? StageAnimations : DropCountAnimations;
        if (states.Length == 0)
            return;
        // With 3 drop states, 0 units give index 0, 1 gives 1, and 2 or 5 both give 2.
        var index = job != null ? ItemTableController.GrowthIndex(job, states.Length) : Math.Min((int)(Drop?.Count ?? 0), states.Length - 1);
        // The list is compared too, as the same index means another state in the other list.
        if (index == indexPrevious && states == statesPrevious)
            return;
        (indexPrevious, statesPrevious) = (index, states);
        Anims.Play(states[index].Hash);
    }
}
