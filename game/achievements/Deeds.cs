/*
 * Turns events of orders, finds, jobs, pets and collections into plain strings and passes them to
 * the listeners of one static event. Conditions compare these strings exactly, so changing a
 * prefix or an object's name breaks the content that uses it. Show goes the other way and reads a
 * name to find a place to lead to.
 */
namespace Vantor.Game;

/// <summary>Gives the player's deeds names by which feats and Selma's tasks count them. The README lists the names.</summary>
public class Deeds : SceneComponent
{
    public static event Action<string> OnDone;

    public static void Report(string deed) => OnDone?.Invoke(deed);

    /// <summary>Leads the player to where an order can be filled or something can be found.</summary>
    public static void Show(string deed)
    {
        if (ItemGuide.ShowWayHome())
            return;
        // Only names of exactly two words can match: `find 3` opens the finds of group 3, while
        // `make wheat` fits no case and does nothing.
        switch (deed.Split(' '))
        {
            case ["order", var generator]:
                QuestLogicCompleteTasks.ShowGiver(null, TaskDatabase.Get(generator));
                break;
            case ["find", var group] when ClickerManager.Instance != null:
                // The number is the group index that OnFound reports, and anything but a whole
                // number throws here.
                ClickerManager.Instance.ShowFinds(null, [int.Parse(group, CultureInfo.InvariantCulture)]);
                break;
        }
    }

    protected override void WhenCreated()
    {
        // The handlers are static but are added once for each component, so two live ones would
        // report each deed twice.
        Tasks.OnGlobalQuestComplete += OnOrderFilled;
        ClickerManager.OnClicked += OnFound;
        ComponentJobQueueData.OnGlobalProduceEnqueue += OnJobStarted;
        MetricsState.OnCompleted += OnPetCaredFor;
        EntityCollections.OnCollectionCompleted += OnSetCompleted;
    }

    protected override void WhenDestroyed()
    {
        Tasks.OnGlobalQuestComplete -= OnOrderFilled;
        ClickerManager.OnClicked -= OnFound;
        ComponentJobQueueData.OnGlobalProduceEnqueue -= OnJobStarted;
        MetricsState.OnCompleted -= OnPetCaredFor;
        EntityCollections.OnCollectionCompleted -= OnSetCompleted;
    }

    static void OnOrderFilled(Tasks module, QuestInfo order)
    {
        // A season's generator is filed below the usual one.
        if (order.Owner != null)
            Report("order " + (order.Owner.Parent != null ? order.Owner.Parent : order.Owner).ObjectName);
    }

    static bool OnFound(ClickerManager.ClickerGroup group, object clicked, SceneObject source)
    {
        Report($"find {group.Index}");
        return true;
    }

    static void OnJobStarted(ComponentJobQueueData queue, EntityJob job)
    {
        // Jobs that are queued while the profile is not loaded are not reported.
        if (job.AsItem != null && Player.Current.Loaded)
            Report("make " + job.AsItem.ObjectName);
    }

    static void OnSetCompleted(ItemCollections set) => Report("complete set");

    static void OnPetCaredFor(MetricsState state) => Report("care for " + state.Owner.EntityData.ObjectName);
}
