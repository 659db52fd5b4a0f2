using Place = Vantor.Game.UITutorialInterface.TutorialPosition;

namespace Vantor.Game;

/// <summary>
/// A guided lesson in which the player taps one of the targets and drags a cell of its window over them. After a wrong try it says so and
/// starts again with the targets that are left.
/// </summary>
public abstract class TutorialPrefabJobAction : TutorialPrefab
{
    static readonly Type[] WindowsUsed = [typeof(UIFeedBase)];

    [Description("the product whose cell is dragged")]
    public ItemData Item;

    public StringLocale TextTap;
    [Description("the line that asks for the action")] public StringLocale TextAction;
    [Description("the line after a wrong try")] public StringLocale TextFail;

    [Description("where TextTap and TextFail are shown")]
    public Place TextPosition = Place.OverHead;

    public EntityData SpeakerObject;

    [Description("the controls are free until the window opens")]
    public bool UnblockOpenPart;

    [Description("the same as RequiredActions: 1")]
    public bool OneIsEnough = true;

    public GameCamera.ZoomLevel zoomLevel = GameCamera.ZoomLevel.Close;

    [Description("how many targets the player must serve; below 1 all of them")]
    public int RequiredActions = -1;

    [Description("the window stays open when the lesson ends")]
    public bool DoNotCloseWindow;

    /// <summary>The queues of the targets that are not served yet.</summary>
    List<ComponentJobQueueData> jobs;

    List<EntityBase> inTargets;
    TutorialStage tapStage, waitStage, failStage, repeatStageLater;
    bool isEpicFail, isClosingWindows;

    /// <summary>How many targets may stay unserved.</summary>
    int requiredTargetCount;

    /// <summary>Raised with the lesson's instance name.</summary>
    public static event Action<string> TutorialJobActionFail;

    /// <summary>Raised with the lesson's instance name and the number of targets that were left unserved.</summary>
    public static event Action<string, int> TutorialJobActionSuccess;

    /// <summary>True when no production window is open for the targets.</summary>
    protected virtual bool CheckFailed() => !WindowBase.Opened.Exists(IsOwnWindow);

    protected abstract bool CheckComplete(ComponentJobQueueData queue);

    /// <summary>Calls the callback whenever a target may have been served.</summary>
    protected abstract void Subscribe(Func<bool> callback);

    protected abstract void Unsubscribe();

    /// <summary>Appends the stage that points at the first target.</summary>
    protected virtual void ShowTapArrow() => AddStage<TutorialActionArrow>().Set(TutorialActionArrow.Mode.FirstEntity, Vector3.UnitY);

    protected override string Autoname() => ": " + (Item != null ? Item.ObjectName : "None");

    protected override void OnBegin()
    {
        if (OneIsEnough)
            (OneIsEnough, RequiredActions) = (false, 1);
        (inTargets, isEpicFail) = ([.. Targets], false);
        FilterTargets();
        requiredTargetCount = RequiredActions >= 1 ? Math.Max(Targets.Count - RequiredActions, 0) : 0;
        if (requiredTargetCount >= Targets.Count)
        {
            Complete();
            return;
        }
        Subscribe(CheckConditions);
        AddTapSteps();
        AddDragSteps();
        AddFailureSteps();
        // A served target would open a window with other cells than the lesson talks about, so only those that are left can be tapped.
        GameCamera.Allow(waitStage, GameCamera.Restrictions.None, null, Targets);
        WindowBase.OnOpened += CheckWindow;
        WindowBase.OnClosed += CheckWindow;
        DragItemPrefab.OnDragEnd += DragEnded;
        EntityBase.OnEntityDestroy += EntityDestroyed;
    }

    protected override void OnEnd()
    {
        if (inTargets == null)
            return;
        WindowBase.OnOpened -= CheckWindow;
        WindowBase.OnClosed -= CheckWindow;
        DragItemPrefab.OnDragEnd -= DragEnded;
        EntityBase.OnEntityDestroy -= EntityDestroyed;
        GameCamera.Disallow(waitStage);
        this.HideGuidance();
        RestoreTargets();
        UITargets.Clear();
        TargetsChanged();
        Unsubscribe();
        (inTargets, jobs) = (null, null);
        if (!DoNotCloseWindow)
            CloseAllWindows();
    }

    protected void AddCall(Action action) => AddStage<TutorialActionExecute>().Action = action;

    void AddTapSteps()
    {
        AddCall(() =>
        {
            if (!CheckFailed())
                StateChange(repeatStageLater);
        });
        if (UnblockOpenPart)
            AddCall(() => GameCamera.Allow(this, GameCamera.Restrictions.Everything));
        this.AddDialog(TextTap, !UnblockOpenPart, TextPosition, UnblockOpenPart, SpeakerObject);
        AddStage<TutorialActionCameraZoom>().Zoom = zoomLevel;
        AddCall(FollowTarget);
        ShowTapArrow();
        tapStage = LastStage;
        AddPause();
    }

    void AddDragSteps()
    {
        AddCall(BeginDragging);
        repeatStageLater = LastStage;
        this.AddDialog(TextAction, true, Place.TopRight, false, SpeakerObject);
        AddStage<TutorialActionSelectReceipe>().Data = Item;
        AddStage<TutorialActionArrow>().Set(TutorialActionArrow.Mode.UI2Entity);
        AddPause();
        waitStage = LastStage;
        AddPause();
    }

    void AddFailureSteps()
    {
        failStage = AddStage<TutorialActionClearTarget>();
        AddStage<TutorialActionArrow>().Set(TutorialActionArrow.Mode.Hide);
        AddCall(() =>
        {
            FilterTargets();
            if (!DoNotCloseWindow)
                CloseSilently(() => WindowBase.Opened.FindAll(IsOwnWindow).ForEach(static window => window.Close()));
        });
        this.AddDialog(TextFail, true, TextPosition, DoNotCloseWindow, SpeakerObject);
        AddCall(() =>
        {
            FollowTarget();
            StateChange(isEpicFail || CheckFailed() ? tapStage : repeatStageLater);
        });
    }

    /// <summary>The hand goes first to the field that was tapped.</summary>
    protected virtual void BeginDragging()
    {
        GameCamera.Disallow(this);
        if (UIFeedBase.CurrentFeedWindow is { target: var tapped } && Targets.Remove(tapped))
            Targets.Insert(0, tapped);
    }

    /// <summary>The view goes on with a zoom to the targets, and else moves only as far as it must to show the first one.</summary>
    void FollowTarget()
    {
        var camera = GameCamera.Instance;
        if (!camera.IsZooming && Targets is [var next, ..])
        {
            camera.ShowWhole(next, CoversMap.FindMargins(hasSign: true));
            return;
        }
        var followed = GameCamera.CurrentShowTargets.FindAll(static target => target != null);
        if (this.TargetViews() is [var first, ..])
            followed.AddOnce(first.Transform);
        if (followed.Count > 0)
            camera.Follow(followed);
    }

    void RestoreTargets()
    {
        Targets.Clear();
        Targets.AddRange(inTargets);
    }

    void FilterTargets()
    {
        RestoreTargets();
        Targets.RemoveAll(target => StageJobs.QueueOf(target) is not { } queue || CheckComplete(queue));
        jobs = this.TargetQueues();
        TargetsChanged();
    }

    bool IsOwnWindow(WindowBase window) => Array.Exists(WindowsUsed, type => type.IsInstanceOfType(window))
        && (window is not ITargetedWindow targeted || (targeted.GetTargets()?.Exists(Targets.Contains) ?? false));

    bool CheckConditions()
    {
        if (IsComplete || !jobs.TrueForAll(CheckComplete))
            return false;
        if (!DoNotCloseWindow)
            CloseSilently(CloseAllWindows);
        Complete();
        return true;
    }

    void CheckWindow(WindowBase window)
    {
        if (!isClosingWindows && !IsComplete && IsOwnWindow(window) && !CheckWait())
            StateChange(CheckFailed() ? failStage : repeatStageLater);
    }

    void DragEnded(int itemId, bool isCanceled) => this.CallTimeout(() => CheckWait());

    void EntityDestroyed(EntityBase entity, bool isClearing)
    {
        if (!isClearing && !IsComplete && Targets.Contains(entity))
            Fail(true);
    }

    /// <summary>Judges the player's try. Returns false when the lesson was not waiting for one.</summary>
    bool CheckWait()
    {
        if (IsComplete || currentStage != waitStage)
            return false;
        if (!CheckConditions())
            Fail(!CheckFailed());
        return true;
    }

    /// <param name="isEpic">The window is still open.</param>
    void Fail(bool isEpic)
    {
        FilterTargets();
        if (isEpic && Targets.Count > requiredTargetCount)
        {
            CloseSilently(CloseAllWindows);
            // A job may count only when its window has closed.
            FilterTargets();
        }
        if (Targets.Count <= requiredTargetCount)
        {
            TutorialJobActionSuccess?.Invoke(instanceName, Targets.Count);
            Complete();
            return;
        }
        isEpicFail = isEpic || CheckFailed();
        TutorialJobActionFail?.Invoke(instanceName);
        StateChange(failStage);
    }

    /// <summary>A window that the lesson closes itself is no try of the player.</summary>
    void CloseSilently(Action close)
    {
        isClosingWindows = true;
        close();
        isClosingWindows = false;
    }

    static void CloseAllWindows()
    {
        if (GUIManager.Instance != null)
            GUIManager.Instance.CloseAllWindows(false);
    }
}
