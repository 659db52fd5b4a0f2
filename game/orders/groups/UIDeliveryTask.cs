namespace Vantor.Game;

/// <summary>The cell of one member of a group, such as a crate of the boat.</summary>
public class UIDeliveryTask : BindableGUIItem<QuestInfo>, IHaveQuest
{
    const float MessageSeconds = 2.5f;

    public enum ItemStatusViewMode
    {
        None = 0,
        NotReady = 1,
        Ready = 2,
        Complete = 3,
    }

    [Stored] ItemPrefab _taskItem;

    [Description("is called when its member was swapped")] public DesignerEvent Swapped = new();

    QuestInfo _questInfo;

    /// <summary>Raised with the cell that the player has selected.</summary>
    public static event Action<object> OnGlobalSelected;

    public new event Action<object> OnInit, OnDeInit;
    public event Action<object> OnSelected;

    public BDItem TaskItem { get; } = new();
    public BDList<Item> Rewards { get; } = new();
    public BDEnum<ItemStatusViewMode> TaskStatus { get; } = new(ItemStatusViewMode.Ready);
    public BDBool IsSelected { get; } = new();
    public BDAction Select { get; } = new();
    public BDAction Complete { get; } = new();

    /// <summary>True while its member came from a swap and cannot be swapped again yet.</summary>
    public BDBool IsFresh { get; } = new();

    /// <summary>Null for a cell that stands alone, which offers no swap.</summary>
    TaskGroup Group => SceneObject.GetAbove<IHaveTaskUser>()?.GetTaskUser() as TaskGroup;

    public QuestInfo GetQuestData() => _questInfo;
    public void MakeSelected() => OnGlobalSelected?.Invoke(this);
    public void CompleteTask() => TaskGroup.HandIn(_questInfo, SceneObject, "car");

    /// <summary>Swaps the member for free, or says why that is not possible now.</summary>
    public void SwapTask()
    {
        if (Group is not { } group || _questInfo == null)
            return;
        var wait = group.SecondsTillSwap(_questInfo);
        if (!group.TrySwap(_questInfo))
        {
            Messages.Show(wait > 0 ? Language.Get("boat_swap_wait", Language.SecToTime(wait)) : "questCantSkip".Localize(), MessageSeconds);
            return;
        }
        Swapped.Invoke();
        GUIManager.Instance.GetWindow<UIDeliveryTaskGroupsWindow>().PriceProvide();
    }

    public void RefreshState(QuestInfo quest)
    {
        if (quest == null || quest != _questInfo)
            return;
        if (quest.Tasks.Count > 0)
            _taskItem.Init(quest.Tasks[0], quest.State == QuestState.Active);
        RefreshSwap();
        TaskStatus.Value = quest.State switch
        {
            QuestState.Pending => ItemStatusViewMode.Complete,
            QuestState.Active => PlayerItems.Current.CanRemoveItems(quest.Tasks) ? ItemStatusViewMode.Ready : ItemStatusViewMode.NotReady,
            _ => ItemStatusViewMode.None,
        };
    }

    public override void Deinit()
    {
        _questInfo = null;
        TaskStatus.Value = ItemStatusViewMode.None;
        IsSelected.Value = false;
        base.Deinit();
        OnDeInit?.Invoke(this);
    }

    protected override void ApplyData(QuestInfo data)
    {
        if (data == null)
            return;
        _questInfo = data;
        TaskItem.Value = data.Tasks.First();
        Rewards.Value = [.. data.ShownRewards.ConvertAll(static reward => new Item(reward.id, reward.Count))];
        RefreshState(data);
        OnInit?.Invoke(this);
    }

    protected override void WhenCreated() => (Select.Value, Complete.Value) = (MakeSelected, CompleteTask);

    protected override void WhenEnabled()
    {
        OnGlobalSelected += OnSelectedAction;
        QuestInfo.OnStateChange += RefreshState;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Clocks.OnTick += RefreshSwap;
        RefreshState(_questInfo);
    }

    protected override void WhenDisabled()
    {
        OnGlobalSelected -= OnSelectedAction;
        QuestInfo.OnStateChange -= RefreshState;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Clocks.OnTick -= RefreshSwap;
    }

    void RefreshSwap() => IsFresh.Value = _questInfo != null && Group?.SecondsTillSwap(_questInfo) > 0;

    void OnItemsUpdate(int id, double count, SceneObject source) => RefreshState(_questInfo);

    void OnSelectedAction(object selected)
    {
        IsSelected.Value = ReferenceEquals(selected, this);
        if (IsSelected.Value)
            OnSelected?.Invoke(this);
    }
}
