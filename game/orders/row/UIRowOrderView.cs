namespace Vantor.Game;

/// <summary>One numbered step of a row of orders. A press on a step with a prize asks the window to show it.</summary>
public class UIRowOrderView : GUIItem, IPointerDown, IViewModel
{
    public enum ElementState
    {
        /// <summary>So many orders are handed in.</summary>
        Pending = 0,
        InProgress = 1,
    }

    public enum ElementRewardableState
    {
        Regular = 0,
        Rewardable = 1,
    }

    public enum ElementRewardState
    {
        Normal = 0,
        Final = 1,
    }

    List<QuestReward> additionalRewards;

    public event Action<SceneObject, List<QuestReward>> OnHintRequest;

    public BDEnum<ElementState> State { get; } = new(ElementState.InProgress);
    public BDEnum<ElementRewardableState> RewardableState { get; } = new();
    public BDEnum<ElementRewardState> RewardState { get; } = new();
    public BDString Number { get; } = new();

    public void Init(EntityDelivery delivery)
    {
        Init();
        var number = index + 1;
        Number.Value = number.ToString();
        var row = delivery.GetCustomComponent<CCDeliveryTaskRow>();
        var steps = row?.RewardsSetting ?? [];
        var prize = row?.GeneratedRewards.Get(Array.FindIndex(steps, step => step.StepNumber == number));
        additionalRewards = prize == null ? null : [.. prize.Rewards];
        RewardableState.Value = prize == null ? ElementRewardableState.Regular : ElementRewardableState.Rewardable;
        RewardState.Value = steps.Length > 0 && steps[^1].StepNumber == number ? ElementRewardState.Final : ElementRewardState.Normal;
        var handedIn = Array.FindAll(delivery.Requests, static request => request?.State == QuestState.Pending).Length;
        State.Value = index >= handedIn ? ElementState.InProgress : ElementState.Pending;
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        if (additionalRewards != null)
            OnHintRequest?.Invoke(SceneObject, additionalRewards.FindAll(static reward => reward is { Visibility: not QuestRewardVisibility.Hidden }));
    }
}
