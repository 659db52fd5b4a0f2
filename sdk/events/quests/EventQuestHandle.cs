/*
 * Sends a completion request for the event and leaves through the port that fits its result. Send
 * lifts the event's block on the interface, awaits the handlers and then restores the block. The
 * objective that takes the request hands back its final step, which RunWhenFinished holds until
 * the interaction is over. So the Complete port can fire while the quest has yet to move on.
 */
namespace Vantor.SDK;

/// <summary>Completes an open objective of the event, taking its items. The objective itself completes only when the interaction has ended.</summary>
public class EventQuestHandle : GotQuest
{
    public enum CompleteResult { Success = 0, Failed = 1, Cancelled = 2 }

    [Description("the player is asked before items are handed over")]
    public bool ShowConfirmation;

    [Description("the classes of request handlers that are asked first")] public List<TypeSerialized> PreferredHandlers = [];

    FlowOutput onComplete, onFailed, onCancelled;

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        FlowInput(" ", Send);
        onComplete = FlowOutput("Complete");
        onFailed = FlowOutput("Failed", isOptional: true);
        onCancelled = FlowOutput("Cancelled", isOptional: true);
        // Gives -1 when there is no open objective, or when it has no owning actions.
        ValueOutput("Get Active QuestID", () => ActiveObjective is var open && open != null && open.OwnerActions != null ? open.OwnerActions.OwnerQuest.ID : -1);
    }

    async void Send(Flow flow)
    {
        // The run number is kept because the graph may be stopped and started again during the
        // await below.
        var (source, run) = (Target, Graph.RunNumber);
        Status = NodeStatus.Running;
        // A payment may need its dialogs, which the event blocks.
        var blocked = source != null ? GameCamera.GetRestrictions(source) : GameCamera.Restrictions.None;
        // Clears just the UI flag; the event's other restrictions stay in force during the
        // payment.
        if (blocked != GameCamera.Restrictions.None)
            GameCamera.Block(source, blocked & ~GameCamera.Restrictions.UI);

        var request = EventQuestCompleteRequest.Create(source).SetMarkCompleteCallback(RunWhenFinished).SetRequireConfirmation(ShowConfirmation);
        await RequestManager.SendRequest(request, SenderBuilder.Create(source, [.. PreferredHandlers.ConvertAll(static type => new PreferredHandlerTag(type))]));
        // The answer belongs to an earlier run, so it must not set the status or call the ports of
        // the present one.
        if (Graph.RunNumber != run)
            return;

        // Restores the block only if the event still holds one. Otherwise an event that has let go
        // in the meantime would be blocked anew.
        if (blocked != GameCamera.Restrictions.None && GameCamera.GotRestictions(source))
            GameCamera.Block(source, blocked);
        (Status, var exit) = ToResult(request.Result) switch
        {
            CompleteResult.Success => (NodeStatus.Success, onComplete),
            CompleteResult.Cancelled => (NodeStatus.Optional, onCancelled),
            _ => (NodeStatus.Failure, onFailed),
        };
        exit.Call(flow);
    }

    /// <summary>
    /// Any result other than success or cancellation counts as a failure.
    /// </summary>
    static CompleteResult ToResult(RequestResult result) =>
        result == RequestResult.Success ? CompleteResult.Success : result == RequestResult.Cancelled ? CompleteResult.Cancelled : CompleteResult.Failed;

    /// <summary>Runs the action when the graph or its event finishes, whichever comes first.</summary>
    void RunWhenFinished(Action markComplete)
    {
        var graph = Graph;
        // A graph that is not running gives no finish to wait for, so the action runs at once.
        if (!graph.IsRunning)
        {
            markComplete();
            return;
        }
        var hasRun = false;
        graph.Finished += OnGraphFinished;
        Event.OnFinished += OnEventFinished;

        void OnEventFinished(Event source, EventPage page, bool isSuccess)
        {
            // OnFinished is raised for other events too, so only the event running this graph
            // counts.
            if (source.ActiveGraph == graph)
                OnGraphFinished(isSuccess);
        }

        void OnGraphFinished(bool isSuccess)
        {
            // Both handlers go together, as the second finish must not run the action again.
            graph.Finished -= OnGraphFinished;
            Event.OnFinished -= OnEventFinished;
            // Unsubscribing alone is not enough: a delegate call already under way still reaches
            // handlers removed during it.
            if (hasRun)
                return;
            // Set before the action, so that a finish raised from within it is ignored.
            hasRun = true;
            markComplete();
        }
    }
}
