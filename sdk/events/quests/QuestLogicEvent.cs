/*
 * Tracks one quest objective tied to a scene event, finished by MarkComplete or by an optional
 * condition that becomes true. OnQuestBegin subscribes to the condition and the player's items,
 * InitObjectives starts the condition, and OnStart completes at once when the objective was
 * already met. After that, item changes only refresh the progress, while a true condition leads
 * through OnConditionChanged to MarkComplete. Unsubscribe undoes all of this. The field
 * isObjectiveComplete is the remembered result, whereas the property IsObjectiveComplete is worked
 * out from the skip, that field and the condition.
 */
namespace Vantor.SDK;

/// <summary>
/// The objective to complete a scene event, perhaps handing over items. The event's graph asks for the completion with
/// <see cref="EventQuestHandle"/>.
/// </summary>
public partial class QuestLogicEvent : QuestLogic, IQuestLogicItem, IQuestLogicScene, IHaveEvent, ICanGoComplete, IStored
{
    public enum SceneIndicatorShow { No = 0, CurrentStage = 1, WholeQuest = 2 }

    public enum ShowType { Default = 0, ShowEntity = 1, ShowEvent = 2, ShowWindow = 3 }

    [Stored, Description("the text of its line when it asks for no item")]
    StringLocale actionText = "QuestLogicEvent";

    [Stored] IEventReference eventRef = new EventReference();

    [Stored, Description("lets conditions tell the objectives of one event apart")]
    string questTag;

    [Stored, Description("the items to hand over")]
    QuestTradeRequest task;

    [Stored, Description("it may be completed by going to the event while it asks for items")]
    bool allowItemComplete = true;

    [Stored, Description("must hold for the completion, and completes the objective when it becomes true")]
    ICondition objectiveCondition;

    [Stored, Description("it stays complete when its condition becomes false again")]
    bool keepComplete;

    [Stored, Description("what Show does")]
    ShowType showType;

    [Description("the window that ShowWindow opens")]
    public TypeSerialized Window = new();

    [Stored, Description("it has no line in the quest's window")]
    bool hideObjectives;

    [Stored, Description("when a bubble hangs over the event")]
    SceneIndicatorShow showSceneIndicator = SceneIndicatorShow.CurrentStage;

    // Older content has these in place of eventRef and task.
    [Stored, Description("the former form of eventRef, for older content")] EventReference eventRefOld;
    [Stored, Description("the former form of task, for older content")] Item itemRequest;

    /// <summary>
    /// isConditionInitialized pairs the condition's Init with its DeInit: InitObjectives sets it
    /// and Unsubscribe clears it.
    /// </summary>
    bool isObjectiveComplete, isConditionInitialized;

    public static event Action OnMarkedComplete;

    /// <summary>The game opens the merge board here and returns true when the missing item belongs to that board.</summary>
    public static event Func<ItemData, bool> OnShowMergeItem;

    public string QuestTag => questTag;
    public Event Event => eventRef.Board;
    public string TargetScene => eventRef.Scene;
    public QuestTradeRequest Task => task;
    /// <summary>
    /// Built from the first entry of the request, so the quest's line shows that entry alone, while
    /// HasItems checks the whole array.
    /// </summary>
    public Item ItemRequested => IsRequestingItem ? new Item(task.Request[0]) : null;
    public bool IsRequestingItem => task is { Request.Length: > 0 };
    public bool AllowItemComplete => allowItemComplete || !IsRequestingItem;
    public bool GotCondition => objectiveCondition != null;
    /// <summary>
    /// Without a condition only a skip makes this true, even after MarkComplete. With one, the
    /// remembered flag counts only under keepComplete: when the condition was true and is false
    /// again, the result is true with keepComplete and false without it.
    /// </summary>
    public bool IsObjectiveComplete => IsSkipped || (GotCondition && ((keepComplete && isObjectiveComplete) || objectiveCondition.IsTrue));
    public bool AllowedGoComplete => AllowItemComplete && Event != null && Event.CanBeActivated;
    public bool CanGoComplete => AllowedGoComplete && HasItems;
    public override bool CanSkip => Event != null && (Event.CanBeActivated || Event.IsActive);

    /// <summary>Already true while <see cref="OnMarkedComplete"/> is raised, when the stage has not completed yet.</summary>
    internal bool IsMarkedComplete => isObjectiveComplete;

    bool HasItems => !IsRequestingItem || PlayerItems.Current.CanRemoveItems(task.Request);

    public void MarkComplete()
    {
        // An event that stops because its profile is left must not move the quest on. The skip that was saved completes it later.
        if (this == null || Player.Current.IsUnloading)
            return;
        // Set before the calls below, because the progress line and the listeners read it. Neither
        // the items nor the condition is checked here; that is left to the caller.
        isObjectiveComplete = true;
        RaiseProgressUpdate();
        OnMarkedComplete?.Invoke();
        Complete();
    }

    public override void ResetComplete()
    {
        isObjectiveComplete = false;
        base.ResetComplete();
    }

    public override void InitObjectives(bool _forced)
    {
        // A repeated call returns early, since Unsubscribe matches the Init below with a single
        // DeInit.
        if (isConditionInitialized || !GotCondition)
            return;
        isConditionInitialized = true;
        objectiveCondition.Init();
    }

    public override JsonObject Serialize()
    {
        var json = base.Serialize();
        // The flag is saved only where it has to outlive the condition. In other cases
        // OnQuestBegin works it out again from the skip and the condition.
        if (keepComplete && GotCondition)
            json["cmp"] = isObjectiveComplete;
        if (objectiveCondition is ISerializable<JsonObject> saving)
            json.Set("cnd", saving.Serialize());
        return json;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        if (keepComplete && GotCondition)
            isObjectiveComplete = _data.Get("cmp", false);
        (objectiveCondition as ISerializable<JsonObject>)?.Deserialize(_data.Get<JsonObject>("cnd"));
    }

    public override void Show()
    {
        // A case whose guard fails, such as ShowEntity with no Targets, falls through to the
        // default branch, which logs what is missing.
        switch (showType)
        {
            case ShowType.ShowEntity when Targets.Count > 0:
                GameCamera.Instance.ShowObject(this, Targets[0]);
                break;
            case ShowType.ShowEvent when UITargets.Count > 0:
                GameCamera.Instance.ShowObject(this, UITargets[0]);
                break;
            case ShowType.ShowWindow when WindowBase.GetElement(Window) is var window && window != null:
                window.Open();
                break;
            case ShowType.Default:
                ShowItemOrEvent();
                break;
            default:
                EngineLog.Error(showType == ShowType.ShowEntity ? "No Targets" : showType == ShowType.ShowEvent ? "No UITargets" : $"Window {Window} not found.", this);
                break;
        }
    }

    protected override string Autoname() => $"Event Quest: {eventRef}";

    protected override QuestActions.Objective GetObjectivesInfo()
    {
        if (hideObjectives)
            return null;
        if (ItemRequested is not { } item || item.Data == null)
            return new QuestActions.Objective(this, actionText.Text, isObjectiveComplete);
        // Once complete, the full count is shown whatever the player still holds. Before that the
        // progress is capped: of 5 wanted, 8 held gives 5 and 3 held gives 3.
        var progress = IsComplete ? item.Count : Math.Min(item.Count, PlayerItems.Current.ItemCount(item.id));
        return new QuestActions.Objective(this, item.Data.Label, item.Icon, progress, item.Count, IsComplete);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        // The |= keeps a flag restored by Deserialize and adds a skip or a condition that already
        // holds. OnStart acts on the result.
        isObjectiveComplete |= IsObjectiveComplete;
        if (GotCondition)
            objectiveCondition.OnChanged += OnConditionChanged;
        if (IsRequestingItem)
            PlayerItems.OnGlobalItemsUpdate += CheckItemChanged;
        // CurrentStage has to wait for OnStart, so here the bubble goes on only for WholeQuest.
        SetIndicator(showSceneIndicator == SceneIndicatorShow.WholeQuest);
        RequestManager.RegisterHandler(this);
    }

    protected override void OnStart()
    {
        if (isObjectiveComplete)
            Complete();
        else if (showSceneIndicator == SceneIndicatorShow.CurrentStage)
            SetIndicator(true);
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        RequestManager.UnregisterHandler(this);
        // Removing a handler that was not added does nothing, so this needs no check for a
        // requested item.
        PlayerItems.OnGlobalItemsUpdate -= CheckItemChanged;
        SetIndicator(false);
        if (!isConditionInitialized)
            return;
        isConditionInitialized = false;
        objectiveCondition.OnChanged -= OnConditionChanged;
        objectiveCondition.DeInit();
    }

    void ShowItemOrEvent()
    {
        // The first item that the player lacks comes before the event. With nothing lacking, the
        // camera goes to the event, or to a passage while the event cannot be found.
        if (IsRequestingItem && PlayerItems.Current.NotEnought(task.Request) is [var missing, ..])
        {
            // Comparing with true treats the null of an event without listeners like the answer
            // false.
            if (OnShowMergeItem?.Invoke(missing.Data) != true)
                ItemSources.Show(missing.Data);
        }
        else if (Event != null)
            GameCamera.Instance.ShowObject(this, Event.SceneObject);
        else if (FindPassage() is var passage && passage != null)
            GameCamera.Instance.ShowObject(this, passage.SceneObject);
    }

    void OnConditionChanged(ICondition condition)
    {
        // Becoming false leaves isObjectiveComplete as it is and only refreshes the display.
        if (condition.IsTrue)
            MarkComplete();
        else
            RaiseProgressUpdate();
    }

    void CheckItemChanged(int itemId, double count, SceneObject source)
    {
        // The task is set here, because OnQuestBegin subscribes this handler only when an item is
        // requested.
        if (Array.Exists(task.Request, item => item.id == itemId))
            RaiseProgressUpdate();
    }

    void IStored.AfterLoaded()
    {
        // Each former field is emptied once its value has moved, so running this again changes
        // nothing. For the item, the id -1 means that there is none.
        if (eventRefOld is { IsDefined: true })
            (eventRef, eventRefOld) = (eventRefOld, null);
        if (itemRequest is { id: not -1 })
            (task, itemRequest) = (new QuestTradeRequest { Request = [new Item(itemRequest)] }, new Item(-1, -1));
    }
}
