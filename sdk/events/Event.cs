/*
 * Chooses a page and runs its graph. Init subscribes to the page conditions; a change goes through
 * ValidateActivePage to ChangePage, which hands the page's graph to FlowController. ActivateGraph
 * starts it, StepGraph updates it, and OnGraphComplete releases the camera, reports the finish and
 * makes up a page change that had to wait. The event is in ActiveEvents while an interaction
 * lasts, and its graph in ActiveGraphs while it runs; for a parallel graph these times differ.
 */
namespace Vantor.SDK;

/// <summary>
/// A scripted interaction on a scene object. The first page whose condition holds is the active one; activating the event runs that
/// page's graph. The event is also the blackboard of its graphs.
/// </summary>
public partial class Event : Blackboard, IViewModel
{
    [Flags]
    public enum EventFlags
    {
        None = 0,
        /// <summary>The event does not turn towards its activator.</summary>
        Fixed = 1,
        /// <summary>The event does not turn back after a run.</summary>
        KeepDirection = 2,
        /// <summary>The graph blocks neither the camera nor queued windows.</summary>
        Parallel = 4,
        /// <summary>The event's map colliders stay enabled.</summary>
        Solid = 8,
    }

    public enum ActivationMethod { Tap = 0, Touch = 1, AutoStart = 2, Manual = 3 }

    [Flags]
    public enum GraphFlags { GotFinishNode = 1, GotInteractionButton = 2 }

    /// <summary>The graph variable that receives the activating object.</summary>
    public const string ActivatorKey = "activator";

    [Stored, Description("names the event in saved games and references; it never changes")]
    string guid = "";

    [Stored, Description("the first page whose condition is true is the active one")] List<EventPage> pages = [];

    [Stored, Description("the last page whose condition holds wins, not the first")]
    bool rightPagesPriority;

    [Stored, Description("the event's variables are saved")]
    bool serializeBlackboard;

    /// <summary>
    /// Set when a graph starts and cleared on its completion, so that the finish is reported with
    /// the page that ran.
    /// </summary>
    EventPage activatedPage;
    IEventAppearance[] appearances = [];
    Coroutine stepRoutine;
    bool isInitialized, isActivePageDirty;

    /// <summary>Raised with the new page, which may be null.</summary>
    public event Action<EventPage> OnPageChanged;

    public EventPage ActivePage { get; private set; }

    /// <summary>The index of the active page, or -1.</summary>
    public BDNumber ActivePageIndex { get; } = new(-1);

    public GraphRunner FlowController { get; private set; }

    /// <summary>The object that activated the event last.</summary>
    public SceneObject Activator { get; private set; }

    public string GUID => SceneGUIDs.Get(this) is { Length: > 0 } assigned ? assigned : guid;
    public bool GotGUID => !string.IsNullOrEmpty(GUID);
    public List<EventPage> Pages => pages;
    public bool RightPagesPriority => rightPagesPriority;
    public IReadOnlyList<IEventAppearance> Appearances => appearances;
    public bool IsInitialized => isInitialized;
    public ActivationMethod Method => ActivePage?.Method ?? ActivationMethod.Manual;
    public Graph ActiveGraph => FlowController != null ? FlowController.Graph : null;
    public bool IsGraphActive => FlowController != null && FlowController.IsRunning;

    /// <summary>True when the page's graph runs on while interactions come and go.</summary>
    public bool IsParallelGraph => Method == ActivationMethod.AutoStart && HasFlag(EventFlags.Parallel);

    public bool IsActive => ActiveEvents.Contains(this);
    /// <summary>
    /// A parallel graph that runs without an interaction does not make the event active, so the
    /// event can still be activated.
    /// </summary>
    public bool CanBeActivated => ActivePage != null && ActivePage.Graph != null && !IsActive;

    bool CanChangePage => ActivePage == null || !IsGraphActive || IsParallelGraph;

    public void Init(Player player, bool isFirstLoad)
    {
        // OnAfterLoaded and InitNextFrame can both lead here; a second call must not subscribe to
        // the conditions twice.
        if (isInitialized)
            return;
        isInitialized = true;
        foreach (var page in pages)
            page.InitConditions(ValidateActivePage);
        ValidateActivePage(false);
        OnInitialized?.Invoke(this);
    }

    public void DeInit(Player player)
    {
        if (!isInitialized)
            return;
        // The dirty flag is cleared before ChangePage stops the graph; otherwise OnGraphComplete
        // would choose a page again in the middle of the teardown.
        isInitialized = isActivePageDirty = false;
        OnDeinitializing?.Invoke(this);
        foreach (var page in pages)
            page.DeinitConditions(ValidateActivePage);
        ChangePage(null);
    }

    /// <summary>Selects the page again. While a graph runs this waits for its end, unless <paramref name="forceChange"/> stops it.</summary>
    public void ValidateActivePage(bool forceChange)
    {
        if (!CanChangePage)
        {
            // With this flag set, the Stop below may already choose a page through
            // OnGraphComplete. The choice at the end does no harm then, since ChangePage ignores
            // the page that is active.
            isActivePageDirty = true;
            if (!forceChange)
                return;
            Stop(false);
        }
        isActivePageDirty = false;
        // With conditions true, false, true the first page wins, or the third with
        // rightPagesPriority. If none holds, the result is null and the event has no active page.
        ChangePage(rightPagesPriority ? pages.FindLast(static page => page.CheckConditions()) : pages.Find(static page => page.CheckConditions()));
    }

    public void ChangePage(EventPage target)
    {
        // This lets a parallel graph run on when a condition changes but the same page still wins.
        if (target == ActivePage)
            return;
        if (FlowController != null)
        {
            // The stop comes before ActivePage and the runner's graph change, because
            // OnGraphComplete still reads both for the page that ran.
            Stop(false);
            FlowController.Enabled = false;
        }
        ActivePage = target;
        ActivePageIndex.Value = pages.IndexOf(target);
        if (FlowController != null)
        {
            FlowController.Graph = target?.Graph;
            FlowController.MakeInstance();
        }
        UpdateClickable();
        // Listeners such as appearances switch to the new page before an AutoStart graph begins.
        OnPageChanged?.Invoke(target);
        if (Method == ActivationMethod.AutoStart && CanBeActivated)
            ActivateGraph(SceneObject);
    }

    /// <summary>Starts an interaction on behalf of an object, which may be null.</summary>
    public void Activate(SceneObject activator)
    {
        if (!CanBeActivated)
            return;
        Activator = activator;
        if (activator != null && !HasFlag(EventFlags.Fixed))
            SetDirection(Maths.LookRotation(activator.Transform.Position - Position, Transform.Up));
        // The running graph only gets the new activator. It is not started again; the call just
        // opens an interaction on it.
        if (IsGraphActive && IsParallelGraph)
        {
            ActiveGraph.Blackboard.SetOwn(ActivatorKey, activator);
            CallActivated(activatedPage);
        }
        else
            ActivateGraph(activator);
    }

    public void Stop(bool isSuccess)
    {
        if (IsGraphActive)
            FlowController.Stop(isSuccess);
    }

    protected override void WhenCreated()
    {
        initialDirection = Transform.Rotation;
        appearances = [.. SceneObject.GetAllBelow<IEventAppearance>(true)];
        GatherSerializedComponents();
        foreach (var page in pages)
            page.Owner = this;
        FlowController = SceneObject.Get<GraphRunner>();
        if (FlowController == null)
            FlowController = SceneObject.Add<GraphRunner>();
        // The runner stays disabled until ActivateGraph. Enabling and disabling are set to do
        // nothing by themselves and updates are manual, because Start, Stop and StepGraph control
        // the run.
        FlowController.Enabled = false;
        FlowController.Blackboard = this;
        FlowController.FirstActivation = GraphRunner.Activation.OnEnable;
        FlowController.OnEnableAction = GraphRunner.EnableAction.DoNothing;
        FlowController.OnDisableAction = GraphRunner.DisableAction.DoNothing;
        FlowController.UpdateMode = GraphRunner.Updates.Manual;
        UpdateColliders();
        UpdateClickable();
    }

    protected override void WhenEnabled()
    {
        foreach (var appearance in appearances)
        {
            // Owner comes before Init, which decides the visibility: an EventAppearance without an
            // owner counts as visible on any page.
            appearance.Owner = this;
            appearance.Init(this);
        }
        Player.OnUnload += DeInit;
        Player.OnAfterLoaded += Init;
        // An event enabled after the load may have missed OnAfterLoaded, so it initializes itself
        // a frame later.
        if (IsProfileLoaded)
            StartCoroutine(InitNextFrame());
        OnEnabled?.Invoke(this);
    }

    protected override void WhenDisabled()
    {
        Player.OnUnload -= DeInit;
        Player.OnAfterLoaded -= Init;
        // A failing appearance must not prevent the DeInit below, which stops the graph and
        // releases the conditions. Appearances are detached first, so the change to no page does
        // not switch them.
        try
        {
            foreach (var appearance in appearances)
                appearance.DeInit(this);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        OnDisabled?.Invoke(this);
        DeInit(Player.Current);
    }

    protected override void WhenDestroyed()
    {
        if (FlowController != null)
            FlowController.Enabled = false;
    }

    static bool IsProfileLoaded => Player.Current != null && Player.Current.LoadingPhase > Player.LoadPhase.Load && !Player.Current.IsUnloading;

    bool HasFlag(EventFlags flag) => ActivePage != null && (ActivePage.Flags & flag) != 0;

    void ValidateActivePage(ICondition changed) => ValidateActivePage(false);

    IEnumerator InitNextFrame()
    {
        yield return null;
        if (IsActiveAndEnabled && IsProfileLoaded)
            Init(Player.Current, false);
    }

    void ActivateGraph(SceneObject activator)
    {
        if (IsGraphActive)
            return;
        if (!HasFlag(EventFlags.Parallel))
            GameCamera.Block(this, GameCamera.Restrictions.Everything);
        // Locals keep the page and the graph, because a graph that finishes inside Start clears
        // activatedPage and may let another page replace the runner's graph.
        var (page, graph) = (activatedPage = ActivePage, ActiveGraph);
        FlowController.Enabled = true;
        FlowController.ExposedParameters = page.Parameters;
        FlowController.BindParameters();
        graph.Blackboard.SetOwn(ActivatorKey, activator);
        ActiveGraphs[graph] = this;
        FlowController.Start(OnGraphComplete);
        // A graph that finished inside its start has reported both the activation and the finish.
        if (!graph.IsRunning)
            return;
        this.StartCoroutine(StepGraph(graph), ref stepRoutine);
        // The start of a parallel graph is no interaction yet; Activate reports one when it comes.
        if (!IsParallelGraph)
            CallActivated(page);
    }

    /// <summary>Updates the graph while it runs, and ends an interaction whose flow has run out without finishing it.</summary>
    IEnumerator StepGraph(Graph graph)
    {
        do
        {
            yield return null;
            FlowController.Step();
            // For a parallel graph that is no longer busy, only the interaction ends and the
            // stepping goes on. Another graph that has run out is stopped by CallFinished, which
            // ends this loop.
            if (IsActive && graph.IsRunning && (IsParallelGraph ? !graph.IsBusy : graph.HasRunOut))
                CallFinished(graph, false);
        }
        while (graph.IsRunning);
    }

    void CallActivated(EventPage page)
    {
        if (ActiveEvents.Add(this))
            OnActivated?.Invoke(this, page);
    }

    void OnGraphComplete(bool isSuccess)
    {
        // The field is cleared before listeners are notified, as one of them may activate the
        // event again and set it anew.
        var page = activatedPage;
        activatedPage = null;
        GameCamera.Unblock(this);
        if (ActivePage != null && !HasFlag(EventFlags.KeepDirection))
            SetDirection(initialDirection);
        ActiveGraphs.Remove(ActiveGraph);
        CallFinished(page, isSuccess);
        // This follows the report of the finish, so that an AutoStart graph on the next page does
        // not announce itself before the old one has ended.
        if (isActivePageDirty)
            ValidateActivePage(false);
    }

    void CallFinished(EventPage page, bool isSuccess)
    {
        // A graph that ends inside Start is not in ActiveEvents yet, so Remove returns false and
        // the missing activation is raised here. Listeners thus get both notifications in order.
        if (!ActiveEvents.Remove(this))
            OnActivated?.Invoke(this, page);
        OnFinished?.Invoke(this, page, isSuccess);
    }
}
