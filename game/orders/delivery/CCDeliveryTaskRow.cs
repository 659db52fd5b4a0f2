namespace Vantor.Game;

/// <summary>Adds prizes for delivering so many of a building's orders in one go. They come in one lootbox.</summary>
public class CCDeliveryTaskRow : CustomComponent, ILegacyCusomComponent
{
    [Stored, Description("the prizes, the lowest step first")]
    Reward[] rewardsSetting = [];

    [Description("orders count when the vehicle leaves, and their slots are emptied; otherwise they count when they are paid")]
    public bool InstantRewards = true;

    [Stored, Lootbox, Description("the lootbox in which the prizes come")]
    int rewardLootbox = -1;

    // The rewards taken in this frame, or -1.
    int pendingRewards = -1;

    public Reward[] RewardsSetting => rewardsSetting;

    /// <summary>The prize of each step, in the order of the settings.</summary>
    public QuestInfo[] GeneratedRewards { get; private set; } = [];

    public void Init() => Init(Owner);

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        if (owner is not EntityDelivery)
        {
            EngineLog.Warning($"CCAdditionalDeliveryReward attached not to EntityDelivery, Entity: {owner.EntityData.ObjectName} {owner.EntityData.ID}");
            return;
        }
        Unsubscribe();
        DeliveryController.OnGenerate += OnGenerate;
        if (InstantRewards)
            DeliveryController.OnAllRequestComplete += OnAllRequestComplete;
        else
            DeliveryController.OnGetReward += OnGotRewards;
    }

    public override void DeInit()
    {
        base.DeInit();
        Unsubscribe();
        Delay.CancelCallIn(this);
        ForgetRewards();
    }

    public void GenerateRowRewards()
    {
        ForgetRewards();
        GeneratedRewards = Array.ConvertAll(rewardsSetting, static step =>
        {
            var prize = Tasks.Current.GetPremade(step.Task) ?? step.Task.Generate(step.AdditionalArgs);
            Tasks.Current.AddQuest(prize);
            return prize;
        });
    }

    public void ForceGenerateReward() => GenerateRowRewards();
    public void GetRewards(int requestsCompleted) => TryGetBonus(requestsCompleted);

    /// <summary>Pays every step that the count reaches and that was not paid yet. Without a lootbox the prizes are given directly.</summary>
    public void TryGetBonus(int count)
    {
        var prizes = new List<Item>();
        for (var i = GeneratedRewards.Length - 1; i >= 0; i--)
        {
            if (rewardsSetting[i].StepNumber > count || GeneratedRewards[i].IsComplete)
                continue;
            Tasks.Current.QuestComplete(GeneratedRewards[i]);
            Item.AddItemsToListWithoutDuplicates(GeneratedRewards[i].Rewards, prizes);
        }
        if (prizes.Count > 0 && !new LootboxBuilder(rewardLootbox).SetPresetReward(prizes).TryOpen())
            PlayerItems.Current.AddItems(prizes, Owner.ViewGameObject, ProcessMethod.NoCheck);
    }

    /// <summary>Pays the waiting rewards and starts a new row. Nothing happens while the vehicle is away or no reward waits.</summary>
    public void ForceGenerate()
    {
        var building = (EntityDelivery)Owner;
        if (!building.IsWaitTakeReward || building.IsTimerInProgress)
            return;
        DeliveryController.GetRewards(building);
        if (building.IsWaitTakeReward)
            return;
        GetPendingRewards();
        DeliveryController.GenerateRequests(building, true);
        building.arriveTime = -1;
    }

    public override JsonObject SerializeState()
    {
        var state = new JsonObject();
        for (var i = 0; i < GeneratedRewards.Length; i++)
            state[$"g{i}"] = GeneratedRewards[i].Serialize();
        return state;
    }

    public override void DeserializeState(JsonObject data)
    {
        GeneratedRewards = new QuestInfo[rewardsSetting.Length];
        for (var i = 0; i < GeneratedRewards.Length; i++)
        {
            var record = data.Get<JsonObject>($"g{i}");
            GeneratedRewards[i] = Tasks.Current.GetPremadeById(QuestInfo.MakeComplexID(record.Get("id", -1), record.Get("ow", -1))) ?? new QuestInfo();
            GeneratedRewards[i].Deserialize(record);
        }
    }

    public void DeserializeLegacy(string json) => DeserializeState(JsonObject.FromJson(json));

    bool IsOwn(EntityDelivery building) => building.EntityData == Owner.EntityData;

    void Unsubscribe()
    {
        DeliveryController.OnGenerate -= OnGenerate;
        DeliveryController.OnAllRequestComplete -= OnAllRequestComplete;
        DeliveryController.OnGetReward -= OnGotRewards;
    }

    void ForgetRewards()
    {
        if (Tasks.Current != null)
            Array.ForEach(GeneratedRewards, Tasks.Current.QuestForget);
    }

    void OnGenerate(EntityDelivery building)
    {
        if (!IsOwn(building))
            return;
        GetPendingRewards();
        GenerateRowRewards();
    }

    void OnAllRequestComplete(EntityDelivery building)
    {
        if (!IsOwn(building))
            return;
        TryGetBonus(Array.FindAll(building.Requests, static request => request?.State == QuestState.Pending).Length);
        for (var i = 0; i < building.Requests.Length; i++)
            building.SetSlot(i, null);
    }

    void OnGotRewards(EntityDelivery building, QuestInfo request)
    {
        if (!IsOwn(building))
            return;
        if (pendingRewards < 0)
        {
            pendingRewards = 0;
            Delay.CallIn(GetPendingRewards, 0, this);
        }
        pendingRewards++;
        // The count is not saved, so it does not wait for the next frame once nothing more can be added to it.
        if (!building.IsWaitTakeReward)
            GetPendingRewards();
    }

    void GetPendingRewards()
    {
        var count = pendingRewards;
        pendingRewards = -1;
        if (count > 0 && IsInitialized)
            TryGetBonus(count);
    }

    public class Reward
    {
        [Description("the number of delivered orders at which it pays")] public int StepNumber = 1;
        [Description("further arguments for the generator's formulas")] public Expression.Arg[] AdditionalArgs = [];
        [Description("the generator of the prize")] public TaskData Task;
    }
}
