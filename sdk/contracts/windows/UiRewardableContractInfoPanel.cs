namespace Vantor.SDK;

/// <summary>A contract's name, its own reward and the time of its next tasks.</summary>
public class UiRewardableContractInfoPanel : GUIItem
{
    [Stored, MayBeLeftOut] Text titleText, descriptionText;
    [Stored] GUIList rewardsList;
    [Stored, Description("gets the drawer of the contract's trigger")] Transform resetTriggerInfoContainer;
    [Stored] Button openContractButton, collectRewardsButton;
    [Stored] UIVideoButton doubleRewardsButton;
    [Stored, MayBeLeftOut] ModeSwitcher contractTypeModeSwitcher, contractStateModeSwitcher;
    [Stored, Description("the drawer for each class of trigger")] List<ActionTriggerLink> availableTriggers = [];

    RewardableContract contract;
    UiActionTriggerDrawerBase actionTriggerDrawer;

    public void Init(RewardableContract shown)
    {
        Release();
        Init();
        contract = shown;
        titleText.text = contract.ContractName;
        descriptionText.text = contract.ContractDescription;
        rewardsList.ShowItems(contract.CompleteRewards);
        if (availableTriggers.Find(link => (Type)link.triggerType == contract.ResetTrigger.GetType()) is { } link)
        {
            actionTriggerDrawer = link.resetTriggerDrawer.SceneObject.Clone(resetTriggerInfoContainer).Get<UiActionTriggerDrawerBase>();
            actionTriggerDrawer.Init(contract.ResetTrigger);
        }
        contractTypeModeSwitcher.Mode = (int)contract.ContractType;
        doubleRewardsButton.Init(contract.CompleteRewards, contract.CollectRewards, contract.DoubleRewardableContractRewardAdTag);
        ShowState();

        contract.OnTaskRewardCollected += ShowState;
        contract.OnContractRewardCollected += ShowState;
        contract.OnContractUpdate += ShowState;
    }

    public override void Deinit()
    {
        Release();
        base.Deinit();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        collectRewardsButton.Clicks.Add(() => contract?.CollectRewards());
        if (openContractButton != null)
            openContractButton.Clicks.Add(OpenDetails);
    }

    protected override void WhenDestroyed()
    {
        Release();
        base.WhenDestroyed();
    }

    void ShowState() => contractStateModeSwitcher.Mode = (int)contract.ContractState;

    void OpenDetails()
    {
        var chosen = contract;
        GUIManager.Instance.GetWindow<UiRewardableContractSelector>().CloseNow();
        GUIManager.Instance.GetWindow<UiRewardableContractDetails>().Open(chosen);
    }

    void Release()
    {
        if (contract == null)
            return;
        if (actionTriggerDrawer != null)
        {
            actionTriggerDrawer.DeInit();
            Destroy(actionTriggerDrawer.SceneObject);
        }
        contract.OnTaskRewardCollected -= ShowState;
        contract.OnContractRewardCollected -= ShowState;
        contract.OnContractUpdate -= ShowState;
        contract = null;
    }

    public class ActionTriggerLink
    {
        public TypeSerialized triggerType = new();
        public UiActionTriggerDrawerBase resetTriggerDrawer;
    }
}
