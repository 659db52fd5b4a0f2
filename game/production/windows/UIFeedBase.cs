namespace Vantor.Game;

/// <summary>
/// The base of the windows that offer recipes, a basket or tools as cells which the player drags onto the map. A derived window says
/// which entities are its targets, what it shows for them and what a drag over one of them does.
/// </summary>
public abstract partial class UIFeedBase : EntityWindowBase, ITargetedWindow
{
    /// <summary>Raised at the end of every redraw, and when another target becomes the main one.</summary>
    public static event Action<UIFeedBase> OnUpdateInterface;

    [Stored] protected GUIList recipeItems;

    [Stored, Description("shown and hidden with the panel")]
    protected SceneObject[] panelObjects = [];

    [Stored, Description("shown with the panel while at least one cell is active")]
    protected SceneObject[] activeObjects = [];

    [Description("collects the products of the tapped entity when the window opens")]
    public bool CollectInTap;

    [Description("zooms the camera to AutoZoomLevel when the window opens")]
    public bool AutoZoomIn;

    public GameCamera.ZoomLevel AutoZoomLevel;

    [Description("the automatic zoom may also move away")]
    public bool CanZoomOutOnAutoZoom;

    [Description("restores the view when the window closes")]
    public bool AutoZoomOut = true;

    [Category, Description("in these categories a tap collects what is ready, and then opens nothing")]
    public int[] CollectOnTap = [];

    [Description("a stroke may begin anywhere, serves what it narrowly misses, and nothing that the panel hides; a tool clears only the tapped kind")]
    public bool ForgivesStrokes;

    [Description("the panel goes as soon as a cell has left its place, and not only when something is served")]
    public bool RevealsTargets;

    [Description("after a stroke the view stays, no timer opens, and the window stays while there is something left to do")]
    public bool StaysAtWork;

    /// <summary>The entity that the window was opened for.</summary>
    protected EntityBase _openTarget;

    /// <summary>The first one is the main target. Null while the window is closed.</summary>
    protected EntityBase[] targets;

    float originalZoom;
    Vector3 originalPoint;

    /// <summary>The production window that is open, or null.</summary>
    public static UIFeedBase CurrentFeedWindow { get; private set; }

    /// <summary>The main target. Setting it makes it the only one.</summary>
    public EntityBase target
    {
        get => targets is [var first, ..] ? first : null;
        set
        {
            Deinit();
            targets = [value];
        }
    }

    /// <summary>The job queue of each target; null for a target that has none.</summary>
    public ComponentJobQueueData[] targetJobs { get; set; }

    public ComponentJobQueueData targetJob => targetJobs is [var first, ..] ? first : null;

    public GUIList RecipeItems => recipeItems;

    /// <summary>False from the moment at which the window begins to close, which is also when a drag in it ends.</summary>
    protected bool IsInUse => IsOpened && !isClosing && SceneObject.ActiveSelf;

    /// <summary>Whether the window goes when the job timer window closes.</summary>
    public virtual bool ClosesWithTimer => false;

    /// <summary>Returns false, and tells the player the level that is needed, when all recipes of the entity lie above the player's level.</summary>
    public static bool GotEnableReceipe(EntityBase entity)
    {
        var queue = entity is IAnimalYard yard ? yard.UnitType.GetData<ComponentJobQueueData>() : entity.GetData<ComponentJobQueueData>();
        if (queue == null || queue.RecipeList.Count == 0)
            return true;
        var lowest = int.MaxValue;
        foreach (var recipe in queue.RecipeList)
            lowest = Math.Min(lowest, recipe.Level);
        if (Player.Current.level >= lowest)
            return true;
        SoaringText.Show(lowest, 2.5f, entity.EntityData.ObjectName.Localize());
        return false;
    }

    public virtual List<EntityBase> GetTargets() => targets == null ? null : [.. targets];

    public override bool Open(EntityBase entity)
    {
        if (entity != null && Array.IndexOf(CollectOnTap, entity.EntityData.Category) >= 0 && CollectByTap(entity))
            return false;
        if (IsOpened && entity != _openTarget)
            Close();
        currentEntity = _openTarget = entity;
        return entity != null && GotEnableReceipe(entity) && Open();
    }

    public override void OnOpen()
    {
        CurrentFeedWindow = this;
        RestorePage();
        Unsubscribe();
        DragItemPrefab.OnDragStart += RecipeDragStart;
        DragItemPrefab.OnDragEnd += RecipeeDragEnd;
        GUIManager.OnDimentionChangeGlobal += Redraw;
        EntityBase.OnEntityDestroy += OnEntityDestroyed;
        GUIManager.OnWindowClosed += OnOtherClosed;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        if (AutoZoomIn)
        {
            (originalZoom, originalPoint) = (GameCamera.Instance.zoomTarget, GameCamera.PointCamera());
            if (CanZoomOutOnAutoZoom || GameCamera.Instance.GetZoomValue(AutoZoomLevel) < originalZoom)
                GameCamera.Instance.Zoom(AutoZoomLevel);
        }
        Init(_openTarget);
    }

    public override void OnClose()
    {
        this.StopCoroutine(ref dragRoutine);
        SavePage();
        // A cell that is being dragged ends its drag when it is cleared.
        recipeItems.Clear();
        IsCollected = false;
        currentPageNumber = 0;
        StartQueueClear();
        HidePanel();
        if (GUIManager.IsWindowOpened<UIProgressInterface>())
            Close<UIProgressInterface>();
        Unsubscribe();
        if (!AutoZoomIn || !AutoZoomOut)
            return;
        var (zoom, point) = (originalZoom, originalPoint);
        GameCamera.Instance.Return(zoom);
        // The tap that closes it may open the panel of something else, which stays in view. Whoever scrolls away moves the view himself.
        Delay.Call(() =>
        {
            var isMapInUse = Opened.Exists(static window => !window.Settings.IsSecondary() && window.Settings.IsMapVisible());
            if (GameCamera.Instance != null && !isMapInUse && ExShow.Shown == null && !Pointer.Held)
                GameCamera.Instance.Return(zoom, point);
        });
    }

    public override void OnAfterClose()
    {
        // A handler of the closing may have opened it again.
        if (IsOpened)
            return;
        if (CurrentFeedWindow == this)
            CurrentFeedWindow = null;
        Deinit();
        (targets, targetJobs) = (null, null);
        CollectedItem.Clear();
    }

    /// <summary>Finds the targets for an entity and draws the window for them.</summary>
    public void Init(EntityBase entity)
    {
        Deinit();
        (targets, targetJobs) = (null, null);
        if (entity != null)
            SetTargets(entity);
        if (target == null)
        {
            Close();
            return;
        }
        targetJobs = Array.ConvertAll(targets, one => one.GetData<ComponentJobQueueData>());
        foreach (var queue in targetJobs)
            if (queue != null)
            {
                queue.OnProduceEnqueue += OnProduceEnqueue;
                queue.OnProduceBegin += OnProduceBegin;
                queue.OnProduceFinish += OnProduceEnd;
                queue.OnQueueUpdate += OnQueueUpdate;
            }
        GameCamera.OnScrollBegin += OnScrollBegin;
        var (first, firstJob) = (target, targetJob);
        UpdateUI();
        AfterInit();
        if (!CollectInTap)
            return;
        if (first is EntityProducer producer)
            producer.TryCollect(null, false);
        else if (firstJob != null)
            firstJob.ClaimDropAll(true);
    }

    /// <summary>Stops listening to the targets and the camera.</summary>
    public void Deinit()
    {
        GameCamera.OnScrollBegin -= OnScrollBegin;
        foreach (var queue in targetJobs ?? [])
            if (!ReferenceEquals(queue, null))
            {
                queue.OnProduceEnqueue -= OnProduceEnqueue;
                queue.OnProduceBegin -= OnProduceBegin;
                queue.OnProduceFinish -= OnProduceEnd;
                queue.OnQueueUpdate -= OnQueueUpdate;
            }
    }

    public virtual void UpdateUI()
    {
        recipeItems.Clear();
        if (target == null)
            return;
        var info = new FeedUIResult();
        SetUIInfo(ref info);
        pageNumber = GetPageCount(info);
        currentPageNumber = Math.Clamp(currentPageNumber, 0, Math.Max(pageNumber - 1, 0));
        if (info.HarvestSprite != null)
            InitBasket(info.HarvestSprite, info);
        if (info.Receipes != null)
            InitReciept(info.Receipes, info);
        ShowPanel();
        UpdatePageIndicators();
        if (info.AutoClose && info.HarvestSprite == null && info.Receipes == null)
            Close();
        if (info.ProgressbarTargets != null && !IsOpened)
            GUIController.ShowProgress(info.ProgressbarTargets, info.AutoMainTarget);
        else if (info.ProgressbarTargets != null && GetElement<UIProgressInterface>() is var timer && timer != null)
            GUIController.ShowProgress(info.ProgressbarTargets, timer.Settings | WindowSettings.NoCloseallOnOpen | WindowSettings.Secondary, info.AutoMainTarget);
        OnUpdateInterface?.Invoke(this);
    }

    /// <summary>Makes one of the targets the main one. The others keep their order.</summary>
    public void SwitchFirstTarget(EntityBase entity)
    {
        var index = Array.IndexOf(targets, entity);
        if (index < 0)
        {
            EngineLog.Error($"{entity.name} is not in target list - can't move it to beginning");
            return;
        }
        var queue = targetJobs[index];
        Array.Copy(targets, 0, targets, 1, index);
        Array.Copy(targetJobs, 0, targetJobs, 1, index);
        (targets[0], targetJobs[0], currentEntity) = (entity, queue, entity);
        OnUpdateInterface?.Invoke(this);
    }

    public void ShowPanel() => SetPanelShown(true);

    public void HidePanel() => SetPanelShown(false);

    public virtual void ShowPanelAndItems()
    {
        foreach (var cell in Cells())
            if (cell.IsInitialized)
            {
                cell.SceneObject.SetActive(true);
                cell.ShowBG(true);
            }
        ShowPanel();
    }

    /// <summary>Leaves only the picture that is being dragged.</summary>
    public virtual void HidePanelAndItems()
    {
        HidePanel();
        foreach (var cell in Cells())
            if (cell.IsDragging)
                cell.ShowBG(false);
            else
                cell.SceneObject.SetActive(false);
    }

    /// <summary>Collects what the entity has ready. Returns false when a tap on it should open the window.</summary>
    protected virtual bool CollectByTap(EntityBase entity)
    {
        if (entity is not EntityProducer producer || !producer.IsReady())
            return false;
        producer.TryCollect(null, false);
        return true;
    }

    protected virtual void SetTargets(EntityBase entity) => target = entity;

    /// <summary>Describes what the window shows for its main target.</summary>
    protected abstract void SetUIInfo(ref FeedUIResult info);

    /// <summary>Called at the end of <see cref="Init"/>, when the window may have closed itself.</summary>
    protected virtual void AfterInit() { }

    protected virtual void OnProduceEnqueue(ComponentJobQueueData data, EntityJob job) { }
    protected virtual void OnProduceBegin(ComponentJobQueueData data, EntityJob job, bool inQueue) { }
    protected virtual void OnProduceEnd(ComponentJobQueueData data, EntityJob job) { }
    protected virtual void OnQueueUpdate() { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Player.OnLoaded += ForgetPages;
        if (nextPageButton != null)
            nextPageButton.Clicks.Add(NextPage);
        HidePanel();
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoaded -= ForgetPages;
        Unsubscribe();
        Deinit();
        base.WhenDestroyed();
    }

    void Unsubscribe()
    {
        DragItemPrefab.OnDragStart -= RecipeDragStart;
        DragItemPrefab.OnDragEnd -= RecipeeDragEnd;
        GUIManager.OnDimentionChangeGlobal -= Redraw;
        EntityBase.OnEntityDestroy -= OnEntityDestroyed;
        GUIManager.OnWindowClosed -= OnOtherClosed;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void SetPanelShown(bool isShown)
    {
        for (var i = panelObjects.Length - 1; i >= 0; i--)
            panelObjects[i].SetActive(isShown);
        var hasCells = isShown && recipeItems.Count > 0;
        foreach (var part in activeObjects)
            part.SetActive(hasCells);
        if (pagesPanel != null)
            pagesPanel.SetActive(isShown && pageNumber > 1);
    }

    void OnOtherClosed(WindowBase window)
    {
        // The timer also goes when a job ends, and then there is something to take.
        if (ClosesWithTimer && window is UIProgressInterface && !(StaysAtWork && Array.Exists(targetJobs ?? [], static queue => queue.GotDrop())))
            Close();
    }

    void OnScrollBegin()
    {
        if (!Settings.HasFlag(WindowSettings.ManualCloseOnly))
            Close();
    }

    /// <summary>A load destroys all targets. The main one may also be cleared by someone else while the window is open.</summary>
    void OnEntityDestroyed(EntityBase entity, bool isClearing)
    {
        if (isClearing)
            Close(true);
        else if (entity == target && !IsCollected)
            Close();
    }
}
