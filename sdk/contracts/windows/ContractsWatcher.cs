namespace Vantor.SDK;

/// <summary>The base of the parts of the main interface that follow the state of all contracts.</summary>
public abstract class ContractsWatcher : SceneComponent
{
    RewardableContracts contractsController;

    protected IReadOnlyList<RewardableContract> Contracts => contractsController == null ? [] : contractsController.Contracts;

    protected abstract void Refresh();

    protected override void WhenEnabled()
    {
        Player.OnLoadFinished += OnLoadFinished;
        Subscribe();
    }

    protected override void WhenDisabled()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        Unsubscribe();
    }

    void OnLoadFinished(Player player, bool isFirstLoad) => Subscribe();

    void Subscribe()
    {
        Unsubscribe();
        contractsController = RewardableContracts.Current;
        foreach (var contract in Contracts)
        {
            contract.OnContractUpdate += Refresh;
            contract.OnTaskRewardCollected += Refresh;
            contract.OnContractRewardCollected += Refresh;
            contract.OnTaskComplete += OnTaskComplete;
        }
        Refresh();
    }

    void Unsubscribe()
    {
        foreach (var contract in Contracts)
        {
            contract.OnContractUpdate -= Refresh;
            contract.OnTaskRewardCollected -= Refresh;
            contract.OnContractRewardCollected -= Refresh;
            contract.OnTaskComplete -= OnTaskComplete;
        }
    }

    void OnTaskComplete(RewardableTask task) => Refresh();
}
