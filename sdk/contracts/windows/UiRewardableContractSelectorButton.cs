/*
 * Switches a button between its hidden and default modes by whether at least one contract is
 * unlocked, and opens the contract list when the button is clicked.
 */
namespace Vantor.SDK;

/// <summary>The button that opens the contracts. It shows once any of them is unlocked.</summary>
public class UiRewardableContractSelectorButton : ContractsWatcher
{
    public enum RewardableContractButtonViewState
    {
        Hidden = 0,
        Default = 1,
    }

    [Stored] Button openButton;
    [Stored] ModeSwitcher buttonViewModeSwitcher;

    public RewardableContractButtonViewState GetViewState()
    {
        foreach (var contract in Contracts)
            if (contract.IsUnlocked)
                return RewardableContractButtonViewState.Default;
        return RewardableContractButtonViewState.Hidden;
    }

    protected override void WhenCreated() => openButton.Clicks.Add(static () => WindowBase.Open<UiRewardableContractSelector>());

    /// <summary>
    /// The enum's number is the mode itself, so renumbering its values changes what the switcher
    /// selects.
    /// </summary>
    protected override void Refresh() => buttonViewModeSwitcher.Mode = (int)GetViewState();
}
