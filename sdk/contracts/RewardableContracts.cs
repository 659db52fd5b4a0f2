namespace Vantor.SDK;

/// <summary>The player's boards of tasks.</summary>
public class RewardableContracts : PlayerStored<RewardableContracts>
{
    public new const string NameShort = "rewardable_contracts", NameFull = "Rewardable Contracts";

    [Stored] List<RewardableContract> rewardableContracts = [];

    /// <summary>The contracts have been started after a load.</summary>
    public event Action OnInitialized;

    public IReadOnlyList<RewardableContract> Contracts => rewardableContracts;
    public List<string> ContractsIds => rewardableContracts.ConvertAll(static contract => contract.ContractId);

    public RewardableContract GetRewardableContract(string contractId) => rewardableContracts.Find(contract => contract.ContractId == contractId)
        ?? throw new ArgumentException("Not found rewardable contract id: " + contractId);

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        foreach (var contract in rewardableContracts)
            data[contract.ContractId] = contract.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        foreach (var contract in rewardableContracts)
            contract.Deserialize(_data.Get<JsonObject>(contract.ContractId));
    }

    public override void OnActivated() => Player.OnAfterLoaded += OnAfterLoaded;

    public override void OnDeactivated()
    {
        Player.OnAfterLoaded -= OnAfterLoaded;
        Unload();
    }

    public override void Unload() => rewardableContracts.ForEach(static contract => contract.DeInitRewardableContract());

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        OnDeactivated();
    }

    void OnAfterLoaded(Player player, bool isFirstLoad)
    {
        if (player != Player || !player.IsCurrent)
            return;
        rewardableContracts.ForEach(static contract => contract.InitRewardableContract());
        OnInitialized?.Invoke();
    }
}
