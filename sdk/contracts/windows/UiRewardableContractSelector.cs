namespace Vantor.SDK;

/// <summary>Lists the contracts.</summary>
public class UiRewardableContractSelector : WindowBase
{
    [Stored] GUIList contractsList;

    public override void OnOpen()
    {
        contractsList.Clear();
        foreach (var contract in RewardableContracts.Current.Contracts)
            if (contract.DisplayMode == ContractDisplayMode.AlwaysVisible || contract.IsUnlocked)
                contractsList.GetItem<UiRewardableContractInfoPanel>().Init(contract);
    }

    protected override void OnAnimatorFinish() => contractsList.Clear();

    protected override void WhenCreated() => Player.OnUnload += OnUnload;

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnUnload;
        base.WhenDestroyed();
    }

    void OnUnload(Player player) => Close(true);
}
