namespace Vantor.Game;

/// <summary>Shows a character up close with its order. The player drags the goods over, sends it away, lets it wait or swaps the wish.</summary>
public class UIMobsInterface : EntityWindowBase, IPriceProvider, IDynamicTargetedWindow
{
    [Stored, MayBeLeftOut, Description("holds the card and the place where the character stands")] RectTransform stage;
    [Stored, Description("on a landscape screen that is narrower, both move to the right until the card fits")] float leastWidth;
    [Stored, Description("so much of its width belongs to the card; the list of characters shrinks to the rest")] float cardWidth;
    [Stored] GUIList taskItems, rewardItems;
    [Stored] UICustomerList customerList;
    [Stored] Button waitButton, adsReplacementButton;
    [Stored, MayBeLeftOut] Button noButton;
    [Stored] Text mobNameText;
    [Stored, MayBeLeftOut, Description("what a neighbour says to ask for a favour")] Text favourText;
    [Stored, MayBeLeftOut, Description("asks the player to drag the goods over")] SceneObject dragHint;
    [Stored, MayBeLeftOut, Description("shown in its place while goods are missing")] Text missingText;
    [Stored] UIValueSlider bonusProgress;
    [Stored] SceneObject bonusCompletedIcon;
    [Stored, MayBeLeftOut, Description("its modes are a guest and any other character")] ModeSwitcher kindSwitcher;

    [Stored, Description("the order is cancelled when a video was watched and no other order can be made")]
    bool adsRejectOnReplacementFailure;

    [Stored] string adsTag = "mobs";

    EntityNPC entity;
    List<Item> needs;
    bool didSell;

    // Where the camera was before the close-up.
    float sourceZoom = -1;
    Vector3 sourcePoint;

    /// <summary>Raised with the goods that the player lacks.</summary>
    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    public event Action<List<EntityBase>> OnTargetsChanged;

    bool CanSell => entity != null && entity.Quest is { } quest && (quest.IsSkipable || quest.Ready);

    public List<EntityBase> GetTargets() => entity == null ? null : [entity];

    public override bool Open(EntityBase _entity)
    {
        if (_entity is not EntityNPC npc)
            return false;
        if (!npc.HasWish)
        {
            npc.PlayHello();
            return false;
        }
        if (!base.Open(_entity))
            return false;
        (sourceZoom, sourcePoint) = (GameCamera.Instance.zoomTarget, GameCamera.PointCamera());
        Init(npc);
        if (npc is EntityCustomer)
            customerList.Init(npc, Init);
        return true;
    }

    /// <summary>Shows the order of a character, which must hold one.</summary>
    public void Init(EntityNPC _entity)
    {
        if (entity != _entity)
            ResumeWalk();
        entity = _entity;
        if (currentEntity != entity)
            SetCurrentEntity(entity);
        var quest = entity.Quest;
        var customer = entity as EntityCustomer;
        kindSwitcher.Mode = customer != null ? 0 : 1;
        noButton.SceneObject.SetActive(quest.IsSkipable);
        SetActiveAdsButton(quest.IsSkipable && entity.KnowsOtherWishes);
        mobNameText.text = entity.name.Localize();
        // Each neighbour has two ways to ask.
        if (customer == null)
            favourText.text = $"{entity.name}_favour{(quest.Tasks[0].id + (int)quest.Tasks[0].Count) % 2 + 1}".Localize();
        bonusProgress.SceneObject.SetActive(customer != null);
        bonusCompletedIcon.SetActive(customer != null && customer.TasksCurrent >= customer.TasksToBonus);
        if (customer != null)
            bonusProgress.Set(customer.TasksCurrent, customer.TasksToBonus, false);
        InitTask(quest.Tasks, CanSell);
        InitReward(quest.ShownRewards, customer != null && customer.DoubleDrop);
        entity.StopMoving();
        ShowCharacter();
        OnTargetsChanged?.Invoke(GetTargets());
    }

    public override void OnOpen()
    {
        base.OnOpen();
        didSell = false;
        DragItemPrefab.OnDragEnd += RecipeDragEnd;
        EntityNPC.OnNPCDestroy += OnCharacterDestroyed;
        EntityNPC.OnGlobalQuestChanged += OnQuestChanged;
        GUIManager.OnDimentionChangeGlobal += ShowCharacter;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    public override void OnClose()
    {
        Unsubscribe();
        CancelDrag();
        if (!didSell)
            ResumeWalk();
        entity = null;
        FloatingGUI.Hide(this);
        if (sourceZoom >= 0 && GameCamera.Instance != null)
            GameCamera.Instance.Return(sourceZoom, sourcePoint);
        sourceZoom = -1;
    }

    /// <summary>Sends the character away.</summary>
    public void CancelQuest()
    {
        if (entity != null)
            entity.TryRejectQuest();
        Close();
    }

    /// <summary>The pointer has reached the character. A mouse does that without goods too.</summary>
    public void OnRecipeEnter()
    {
        if (CancelDrag())
            TrySell();
    }

    /// <summary>Takes the goods, or offers to buy those that are missing, and serves the order.</summary>
    public void TrySell()
    {
        if (!CanSell)
            return;
        var (served, order) = (entity, entity.Quest);
        Payment.Pay(needs, () =>
        {
            didSell = served.TryCompleteQuest();
            if (didSell)
                Close();
        }, null, served.ViewGameObject, true, DisplayType.Normal, new PaymentTag(served.EntityData.Settings.PaymentTag),
            () => served != null && served.Quest == order);
    }

    /// <summary>Does nothing: only the end of a drag counts.</summary>
    public void RecipeDragStart(int _itemId) { }

    /// <summary>Serves the order, whichever of its goods was dropped.</summary>
    public void RecipeDragEnd(int _itemId, bool _isCanceled)
    {
        if (!_isCanceled)
            TrySell();
    }

    public void AdsReplaceQuest()
    {
        var asking = entity;
        if (asking == null)
            return;
        AdsVantor.ShowRewardVideo(isWatched =>
        {
            if (!isWatched)
                Messages.Show("ads_skipped".Localize(), 1);
            else if (asking != null && !asking.TryReplaceQuest() && adsRejectOnReplacementFailure)
                asking.CancelQuest();
            OnRewarded();
        }, adsTag);
    }

    public void SetActiveAdsButton(bool _isActive) => adsReplacementButton.SceneObject.SetActive(_isActive && AdsVantor.RewardVideoReady(adsTag));

    public void OnRewarded()
    {
        if (entity != null && entity.HasWish)
            Init(entity);
        else
            Close();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        waitButton.Clicks.Add(Close);
        adsReplacementButton.Clicks.Add(AdsReplaceQuest);
        noButton.Clicks.Add(() =>
        {
            // The second half of a slow double tap on the character must not send it away.
            if (!PressGuard.IsJustNew(((RectTransform)noButton.Transform).NewSince))
                CancelQuest();
        });
    }

    protected override void WhenDestroyed()
    {
        Unsubscribe();
        base.WhenDestroyed();
    }

    void ShowCharacter()
    {
        var (camera, screen, list) = (GameCamera.Instance, GUIManager.RectTransform.Size, (RectTransform)customerList.Transform);
        var aside = GUIManager.IsLandscape ? Math.Max(0, leastWidth - screen.X) / 2 : 0;
        stage.AnchoredPosition = new(aside, 0);
        list.LocalScale = new(aside > 0 ? Math.Min(1, (screen.X - cardWidth) / (list.Size.X - list.AnchoredPosition.X)) : 1);
        var unit = 2 * camera.GetZoomResult(camera.GetZoomValue(GameCamera.ZoomLevel.Close)) / screen.Y;
        var middle = entity.ViewGameObject.Transform.Position + GameCamera.PointHeightOffset(entity);
        camera.Show(middle - GameCamera.Camera.Transform.Right * (aside * unit));
        camera.Zoom(GameCamera.ZoomLevel.Close);
    }

    void Unsubscribe()
    {
        DragItemPrefab.OnDragEnd -= RecipeDragEnd;
        EntityNPC.OnNPCDestroy -= OnCharacterDestroyed;
        EntityNPC.OnGlobalQuestChanged -= OnQuestChanged;
        GUIManager.OnDimentionChangeGlobal -= ShowCharacter;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
    }

    void InitTask(List<QuestTask> _tasks, bool _isActive)
    {
        taskItems.Clear();
        needs = _tasks.ConvertAll(static task => new Item(task.id, task.Count));
        for (var i = 0; i < needs.Count; i++)
            taskItems.GetItem<DragItemPrefab>(i).Init(needs[i], true, _isActive);
        ShowMissing();
        OnPriceUpdate?.Invoke(this, needs.FindAll(static need => PlayerItems.Current.ItemCount(need.Data) < need.Count));
    }

    void ShowMissing()
    {
        var missing = 0d;
        foreach (var need in needs)
            missing += PlayerItems.Current.NotEnought(need.Data, need.Count);
        dragHint.SetActive(missing <= 0);
        missingText.SceneObject.SetActive(missing > 0);
        missingText.text = Language.Get("guests_missing", missing.ToStringShortened());
    }

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        // Goods go when the guest gets them, and then nothing is missing.
        if (count > 0)
            ShowMissing();
    }

    void InitReward(List<QuestReward> _rewards, bool _x2)
    {
        rewardItems.Clear();
        for (var i = 0; i < _rewards.Count; i++)
            rewardItems.GetItem<ItemPrefab>(i).Init(_rewards[i].Data, _x2 ? GUIItem.GoodColor : GUIItem.StandartColor,
                (_rewards[i].Count * (_x2 ? 2 : 1)).ToStringShortened());
    }

    /// <summary>Returns whether goods were being dragged.</summary>
    bool CancelDrag()
    {
        foreach (var item in taskItems)
            if (item is DragItemPrefab { IsDragging: true } cell)
            {
                cell.OnEndDrag(null);
                return true;
            }
        return false;
    }

    void ResumeWalk()
    {
        if (entity != null && entity.CurrentEntityState == EntityState.QUEST)
            entity.StartMoving();
    }

    // Without this the player would pay for the order that the window shows, and be rewarded for another.
    void OnQuestChanged(EntityNPC npc, QuestInfo quest)
    {
        if (npc == entity)
            OnRewarded();
    }

    void OnCharacterDestroyed(EntityNPC npc)
    {
        if (npc == entity)
            Close(true);
    }
}
