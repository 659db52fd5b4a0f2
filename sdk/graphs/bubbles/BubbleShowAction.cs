namespace Vantor.SDK;

/// <summary>Shows a bubble over an object and keeps its handle. Running it again replaces the bubble.</summary>
public class BubbleShowAction : GraphAction<BubbleNode>
{
    public const string DefaultGroup = "GraphBubbles";

    public string GroupName = DefaultGroup;
    public int Priority = 1;

    [Description("the bubble goes when the graph finishes")]
    public bool AutoDestroy = true;

    public BubbleFactory Factory;
    [Description("a variable that receives the handle by which the bubble is removed")] public GraphValue<BubbleHandle> Handle = new();

    public void OnOwnerFinished(bool isSuccess)
    {
        Graph.Finished -= OnOwnerFinished;
        DisposeHandle();
    }

    protected override void OnExecute() => End(Factory != null && Show());

    bool Show()
    {
        DisposeHandle();
        var group = agent.GroupAdd(GroupName, Priority, true);
        var handle = Factory.Create(group);
        if (handle == null || handle.Group == null)
        {
            handle?.Dispose();
            group.RemoveGroupForced();
            return false;
        }
        Handle.Value = handle;
        Graph.Finished -= OnOwnerFinished;
        if (AutoDestroy)
            Graph.Finished += OnOwnerFinished;
        return true;
    }

    void DisposeHandle()
    {
        Handle.Value?.Dispose();
        Handle.Value = null;
    }
}
