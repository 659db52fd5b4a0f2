namespace Vantor.Game;

/// <summary>Shows what the orders of its owner pay, and how far they are. For a group that is the reward of its main order.</summary>
public class UIDeliveryReward : SceneComponent, IViewModel, IHaveTaskUser
{
    [Stored, Description("an IHaveTaskUser")] SceneComponent uiOwner;
    [Stored, Description("lists what the generator may give")] UIDeliveryRewardHint _hint;

    ITaskUserEx taskUser;

    public event Action<object> OnInit, OnDeInit;
    public event Action<object> OnSelected { add { } remove { } }

    public BDSprite TaskIcon { get; } = new();
    public BDEnum<QuestState> State { get; } = new();
    public BDList<Item> RewardItems { get; } = new();
    public BDAction ShowHint { get; } = new();

    public bool IsHintRequired => ShowHint.IsBound;

    IHaveTaskUser Element => (IHaveTaskUser)uiOwner;
    List<QuestInfo> Orders => new List<QuestInfo>(taskUser.GetTasks()).FindAll(static task => task != null);

    public ITaskUserEx GetTaskUser() => taskUser;

    public void Init(ITaskUserEx user)
    {
        if (user == null)
            return;
        taskUser = user;
        CheckState(null);
        TaskIcon.Value = user.GetTaskGenerator() is var generator && generator != null ? generator.Icon : null;
        var rewards = new List<Item>();
        foreach (var order in user is TaskGroup group ? [group.MainTask] : Orders)
            rewards.AddRange(order?.Rewards.FindAll(static reward => reward is not null) ?? []);
        RewardItems.Value = [.. rewards];
        QuestInfo.OnStateChange -= CheckState;
        QuestInfo.OnStateChange += CheckState;
        OnInit?.Invoke(this);
    }

    public void Deinit()
    {
        QuestInfo.OnStateChange -= CheckState;
        State.Value = QuestState.None;
        OnDeInit?.Invoke(this);
    }

    public void CheckState(QuestInfo changed)
    {
        var states = Orders.ConvertAll(static order => order.State);
        State.Value = Array.Find([QuestState.Active, QuestState.Pending, QuestState.Complete], states.Contains);
    }

    public void CallHint()
    {
        if (_hint == null)
            throw new NullReferenceException("Hint is not assigned");
        _hint.Init(Transform, taskUser?.GetTaskGenerator() is var generator && generator != null ? [.. generator.RewardList.GetItems()] : null);
    }

    protected override void WhenCreated()
    {
        ShowHint.Value = CallHint;
        Element.OnInit += OnUIInit;
        Element.OnDeInit += OnUIDeInit;
        OnUIInit(uiOwner);
    }

    protected override void WhenDestroyed()
    {
        QuestInfo.OnStateChange -= CheckState;
        Element.OnInit -= OnUIInit;
        Element.OnDeInit -= OnUIDeInit;
    }

    void OnUIInit(object element)
    {
        SceneObject.SetActive(true);
        Init(Element.GetTaskUser());
    }

    void OnUIDeInit(object element)
    {
        Deinit();
        SceneObject.SetActive(false);
    }
}
