/*
 * Fills a list with one panel for each contract that is unlocked or set to be always visible; the
 * list is rebuilt on opening and emptied again when the animator finishes.
 */
namespace Vantor.SDK;

/// <summary>Lists the contracts.</summary>
public class UiRewardableContractSelector : WindowBase
{
    [Stored] GUIList contractsList;

    protected override bool ClosesWithProfile => true;

    public override void OnOpen()
    {
        contractsList.Clear();
        foreach (var contract in RewardableContracts.Current.Contracts)
            if (contract.DisplayMode == ContractDisplayMode.AlwaysVisible || contract.IsUnlocked)
                contractsList.GetItem<UiRewardableContractInfoPanel>().Init(contract);
    }

    protected override void OnAnimatorFinish() => contractsList.Clear();
}
