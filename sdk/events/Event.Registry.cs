namespace Vantor.SDK;

/// <summary>The events of the loaded scenes, and the notifications about all of them.</summary>
public partial class Event
{
    static readonly List<Event> events = new(16);

    /// <summary>The events between their activation and their finish.</summary>
    public static readonly HashSet<Event> ActiveEvents = [];

    /// <summary>The event of each running graph.</summary>
    public static readonly Dictionary<Graph, Event> ActiveGraphs = [];

    public static event Action<Event, EventPage> OnActivated;

    /// <summary>Raised with the page that ran and whether it succeeded. An activation is always raised before it.</summary>
    public static event Action<Event, EventPage, bool> OnFinished;

    public static event Action<Event> OnEnabled, OnDisabled, OnInitialized, OnDeinitializing;

    /// <summary>The events that existed when the scene began. Events created later, as on entity views, are not listed.</summary>
    public static IReadOnlyList<Event> Events => events;

    /// <summary>True while a listed event runs a page that is not parallel.</summary>
    public static bool IsAnyBlocking => events.Exists(static one => one.IsActive && one.ActivePage != null && !one.HasFlag(EventFlags.Parallel));

    /// <summary>Returns the first listed event with that id, or null.</summary>
    public static Event FindByGUID(string guid) => events.Find(one => one != null && one.GUID == guid);

    /// <summary>Ends the interaction of the event that runs the graph. A parallel graph keeps running.</summary>
    public static void CallFinished(Graph graph, bool isSuccess)
    {
        if (!ActiveGraphs.TryGetValue(graph, out var owner))
            return;
        if (owner.IsGraphActive && !owner.IsParallelGraph)
            owner.Stop(isSuccess);
        else
            owner.CallFinished(owner.activatedPage, isSuccess);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void ResetStatics()
    {
        ActiveEvents.Clear();
        ActiveGraphs.Clear();
        SceneData.OnInstanceMainChanged -= ListEvents;
        SceneData.OnInstanceMainChanged += ListEvents;
    }

    static void ListEvents(SceneData main)
    {
        events.Clear();
        events.AddRange(SceneObject.All<Event>(true));
        events.Sort(static (a, b) => a.InstanceId.CompareTo(b.InstanceId));
    }
}
