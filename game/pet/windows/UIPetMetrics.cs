namespace Vantor.Game;

/// <summary>Shows a bar for each need of a pet, and the food or the tool for the chosen need, which the player drags to the pet.</summary>
public class UIPetMetrics : UIFeedBase, IPetWindow
{
    /// <summary>What the player is told to do. Without food he can still stroke the pet, until it has had enough of that.</summary>
    public enum Hint { Feed, Stroke, StrokeInstead, GetFood }

    /// <summary>The pixels between the points that are tested along a stroke, so that a quick one does not jump over the pet.</summary>
    const float StrokeStep = 12;

    [Stored] GUIList metricsList;
    [Stored, Description("one for each need, in their order")] Sprite[] icons = [];
    [Stored, Description("the picture of the tool for strokes")] Sprite swipeTool;
    [Stored] Text nameText;
    [Stored, MayBeLeftOut, Description("step to the next and the previous pet")] Button nextButton, prevButton;
    [Stored, MayBeLeftOut, Description("the pet's portrait, with the states neutral and happy")] Animator portrait;
    [Stored, MayBeLeftOut, Description("its modes are the values of Hint")] ModeSwitcher hintSwitcher;

    MetricsState state;
    MetricsViewController controller;
    Coroutine swipeRoutine;
    int activeMetric;

    public EntityPet Pet { get; private set; }
    public Type SupportedState => typeof(MetricsState);
    public UIPetRouter Router => GUIManager.Instance.GetWindow<UIPetRouter>();
    public MetricSettings TargetMetric => state?.Metrics.GetClamped(activeMetric);

    /// <summary>Feeds one unit. If the pet wants it and the player has none, it is offered for gems and the result is false.</summary>
    public static bool TryAddItem(MetricsState state, int itemID)
    {
        if (state.AddItem(itemID))
            return true;
        if (state.Wants(itemID))
            Payment.Pay(new Item(itemID), FeedBought, null, state.Owner.ViewGameObject, state.Owner.EntityData.Settings.PaymentTag);
        return false;

        void FeedBought()
        {
            PlayerItems.Current.AddItem(itemID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
            if (state.IsActive)
                state.AddItem(itemID);
        }
    }

    public bool Open(EntityPet pet)
    {
        if (IsOpened && pet != Pet)
            Close();
        if (pet == null || pet.ActiveState is not MetricsState needs)
            return false;
        (Pet, state, controller) = (pet, needs, pet.GetViewComponent<MetricsViewController>());
        return Open((EntityBase)pet);
    }

    public void PreClose(float delay)
    {
        isClosing = true;
        foreach (var cell in Cells())
            cell.OnEndDrag(null);
        ToggleSwitchingButtons(false);
        HidePanelAndItems();
    }

    public override void OnOpen()
    {
        ChooseFirstOpenNeed();
        ToggleSwitchingButtons(true);
        metricsList.Clear();
        Delay.Call(Fill);
        nameText.text = Pet.name.Localize();
        MetricsState.OnStateChanged += OnCare;
        GameCamera.OnClickValidate += LeavesPressToMap;
    }

    public override void OnClose()
    {
        base.OnClose();
        MetricsState.OnStateChanged -= OnCare;
        GameCamera.OnClickValidate -= LeavesPressToMap;
        ToggleSwitchingButtons(false);
        (Pet, state, controller) = (null, null, null);
    }

    public void ToggleSwitchingButtons(bool enabled)
    {
        var isShown = enabled && Router.CanSwitchPet();
        nextButton.SceneObject.SetActive(isShown);
        prevButton.SceneObject.SetActive(isShown);
    }

    public void SelectMetric(MetricSettings metric)
    {
        if (isClosing)
            return;
        activeMetric = Array.IndexOf(state.Metrics, metric);
        UpdateUI();
    }

    /// <summary>Chooses the first need that is not full.</summary>
    public void NextMetric()
    {
        ChooseFirstOpenNeed();
        if (metricsList[activeMetric] is MetricIndicator bar)
            bar.SetActive();
    }

    public override void UpdateUI()
    {
        if (isClosing)
        {
            recipeItems.Clear();
            return;
        }
        base.UpdateUI();
        hintSwitcher.Mode = (int)FindHint();
    }

    protected override bool TryOpen() => state != null;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        nextButton.Clicks.Add(() => Router.NextPet());
        prevButton.Clicks.Add(() => Router.PrevPet());
    }

    protected override void WhenDestroyed()
    {
        MetricsState.OnStateChanged -= OnCare;
        GameCamera.OnClickValidate -= LeavesPressToMap;
        base.WhenDestroyed();
    }

    protected override void EveryFrame()
    {
        if (Pointer.WentDown && controller != null)
            controller.MoveStop();
        if (Pointer.WentUp && Pet != null)
            GameCamera.Instance.Follow(Pet.ViewObjectTransform);
    }

    protected override void SetUIInfo(ref FeedUIResult info)
    {
        info.Receipes = [];
        if (TargetMetric is not { } metric)
            return;
        if (metric.IsSwipeType)
        {
            recipeItems.GetItem<DragItemPrefab>().Init(swipeTool, null, true);
            return;
        }
        foreach (var meter in metric.Items)
        {
            info.Receipes.Add(new ItemCraftData(new Item(meter.ItemType, 1)));
            info.ItemSetActive(meter.ItemType.ID, !meter.IsFull && !metric.IsFull);
        }
    }

    protected override void OnRecipeDragStart(int recipeID)
    {
        if (TargetMetric is not { IsSwipeType: true })
            base.OnRecipeDragStart(recipeID);
        else if (controller != null)
        {
            HidePanelAndItems();
            this.StartCoroutine(SwipeHandlerRoutine(), ref swipeRoutine);
        }
    }

    protected override bool DragHandle(SceneObject obj, int reciepeId)
    {
        if (Pet != null && obj != Pet.ViewGameObject)
            return false;
        HidePanelAndItems();
        return true;
    }

    protected override void OnRecipeDragEnd(int recipeID, bool isCanceled)
    {
        this.StopCoroutine(ref swipeRoutine);
        if (!IsInUse || TargetMetric is not { } metric)
            return;
        if (!isCanceled && !metric.IsSwipeType)
            TryAddItem(state, recipeID);
        // The last feed, or the offer to buy one, may have closed the window.
        if (!IsInUse)
            return;
        ShowPanelAndItems();
        if (!metric.IsSwipeType || metric.IsFull)
            NextMetric();
    }

    void Fill()
    {
        if (this == null || !IsOpened || metricsList.Count > 0)
            return;
        base.OnOpen();
        GameCamera.Instance.Follow(Pet.ViewObjectTransform);
        for (var i = 0; i < state.Metrics.Length; i++)
            metricsList.GetItem<MetricIndicator>(i).Init(state.Metrics[i], icons.Get(i), SelectMetric);
        NextMetric();
    }

    void ChooseFirstOpenNeed()
    {
        var index = Array.FindIndex(state.Metrics, static metric => !metric.IsFull);
        activeMetric = index >= 0 ? index : Math.Max(activeMetric, 0);
    }

    Hint FindHint()
    {
        if (TargetMetric is not { IsSwipeType: false } metric)
            return Hint.Stroke;
        if (Array.Exists(metric.Items, static meter => PlayerItems.Current.ItemCount(meter.ItemType.ID) >= 1))
            return Hint.Feed;
        return Array.Exists(state.Metrics, static need => need is { IsSwipeType: true, IsFull: false }) ? Hint.StrokeInstead : Hint.GetFood;
    }

    void OnCare(MetricsState changed, MetricSettings metric)
    {
        if (changed != state)
            return;
        portrait.Play("happy", 0, 0);
        // Food that was bought for gems arrives after its drag has ended, and the bare hand drags nothing.
        if (metric.IsFull && !IsDragging && IsInUse)
            NextMetric();
    }

    /// <summary>The bare hand strokes the pet like the brush. The map would take that for a scroll, which closes the window.</summary>
    bool LeavesPressToMap()
    {
        if (isClosing || controller == null || FindPartOfPet(Pointer.Position) == null)
            return true;
        this.StartCoroutine(SwipeHandlerRoutine(), ref swipeRoutine);
        return false;
    }

    /// <summary>Finds and bubbles in front of the pet must not stop the brush.</summary>
    SceneObject FindPartOfPet(Vector2 screenPoint) => Array.Find(Map.GetScreenPointObjects(GameCamera.Camera.ScreenRay(screenPoint)), controller.IsTarget);

    IEnumerator SwipeHandlerRoutine()
    {
        controller.Swipe(null);
        var from = Pointer.Position;
        while (Pointer.Held && !isClosing)
        {
            var steps = Math.Max((int)MathF.Ceiling(Vector2.Distance(from, Pointer.Position) / StrokeStep), 1);
            for (var i = 1; i <= steps && !isClosing; i++)
                controller.Swipe(FindPartOfPet(Vector2.Lerp(from, Pointer.Position, i / (float)steps)));
            from = Pointer.Position;
            yield return null;
        }
    }
}
