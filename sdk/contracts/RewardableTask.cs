namespace Vantor.SDK;

/// <summary>A task that has been dealt. It counts with a copy of the condition, so that each deal starts afresh.</summary>
public class RewardableTask(RewardableTaskData taskData) : ISerializable<JsonObject>
{
    public event Action<RewardableTask> OnTaskProgressChanged, OnTaskComplete;

    public RewardableTaskData Data => taskData;
    public string TaskId { get; } = taskData.ID.ToString(CultureInfo.InvariantCulture);
    public RewardableTaskState TaskState { get; internal set; }
    public ConditionProgressable CompleteConditionProgressable { get; } = StoredFields.Copy(taskData.completeCondition);
    public Sprite TaskIcon => taskData.Icon;
    public string TaskName => Describe(taskData.NameTag);
    public string TaskDescription => Describe(taskData.DescriptionTag);
    public List<Item> Rewards => ContractRules.Evaluate(taskData.rewards);
    public string DoubleRewardAdvertisementTag => taskData.doubleRewardAdvertisementTag;
    public string UpdateTaskAdvertisementTag => taskData.updateTaskAdvertisementTag;
    public float TargetProgress => CompleteConditionProgressable.TargetValue;
    public float CurrentProgress => CompleteConditionProgressable.CurrentValue;

    public void InitRewardableTask()
    {
        CompleteConditionProgressable.OnChanged += OnConditionChanged;
        CompleteConditionProgressable.OnProgressChanged += OnProgressChanged;
        CompleteConditionProgressable.Init();
    }

    public void DeInitRewardableTask()
    {
        CompleteConditionProgressable.OnChanged -= OnConditionChanged;
        CompleteConditionProgressable.OnProgressChanged -= OnProgressChanged;
        CompleteConditionProgressable.DeInit();
    }

    public JsonObject Serialize() => new() { ["state"] = (int)TaskState, ["conditions"] = CompleteConditionProgressable.Serialize() };

    public void Deserialize(JsonObject _data)
    {
        TaskState = (RewardableTaskState)_data.Get("state", 0);
        CompleteConditionProgressable.Deserialize(_data.Get<JsonObject>("conditions"));
    }

    string Describe(string key) => Language.Get(key, [.. CompleteConditionProgressable.GetLocalizationParams()]);

    void OnConditionChanged(ICondition condition)
    {
        if (!condition.IsTrue)
            return;
        TaskState = RewardableTaskState.Completed;
        OnTaskComplete?.Invoke(this);
    }

    void OnProgressChanged() => OnTaskProgressChanged?.Invoke(this);
}
