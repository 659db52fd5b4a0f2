namespace Vantor.SDK;

/// <summary>Puts the quest's reward up for claiming. It completes when the reward is claimed and the screen has calmed down.</summary>
public class QuestActionPutReward : QuestActions.QuestRewardReciever
{
    const float SettleSeconds = 0.1f, MostExperienceSeconds = 5;

    [Description("whether it completes with the claim, without waiting for windows and the experience bar")]
    public bool instantComplete;

    QuestActions quest;
    bool gotExp;
    WindowBase windowSubsribed;

    /// <summary>Hands out the reward as the collect mode says, if the objectives are done and the storages have room.</summary>
    public bool TryComplete()
    {
        if (!quest.IsComplete() || !PlayerItems.Current.CanAddItems(quest.GetReward()))
            return false;
        QuestManager.OnQuestUpdateProgress -= ProgressChanged;
        if (CollectMode == QuestActions.AutoCollectMode.AutoOpen && GUIManager.Instance != null
            && GUIManager.Instance.GetWindows<IQuestWindow>() is [WindowBase window, ..])
        {
            windowSubsribed = window;
            window.OnThisClosed += QuestWindowClosed;
            ((IQuestWindow)window).Open(quest.Orders, true);
        }
        else
            Claim();
        return true;
    }

    protected override void Begin()
    {
        quest = Root as QuestActions;
        if (quest == null || quest.Orders == null)
        {
            EngineLog.Warning("Can be used in quests only!", this);
            Complete();
            return;
        }
        // It was paid before the restart.
        if (quest.Orders.IsLoaded && quest.Orders.IsComplete)
        {
            Complete();
            return;
        }

        gotExp = quest.GetReward().Exists(item => item.id == Item.ExperienceID);
        QuestManager.OnQuestClaimed += Waiting;
        if (gotExp)
            UIExpSlider.OnAnimationEnd += ExperienceShown;
        QuestManager.Current.PutReward(quest.Orders);
        if (IsPlaying && CollectMode != QuestActions.AutoCollectMode.Manual && !TryComplete())
            QuestManager.OnQuestUpdateProgress += ProgressChanged;
    }

    protected override void End()
    {
        StopAllCoroutines();
        ForgetWindow();
        GUIManager.OnWindowClosed -= AnyWindowClosed;
        UIExpSlider.OnAnimationEnd -= ExperienceShown;
        QuestManager.OnQuestClaimed -= Waiting;
        QuestManager.OnQuestUpdateProgress -= ProgressChanged;
    }

    void ProgressChanged(QuestActions act, QuestLogic objective)
    {
        if (act == quest)
            TryComplete();
    }

    void QuestWindowClosed()
    {
        ForgetWindow();
        Claim();
    }

    void ForgetWindow()
    {
        if (windowSubsribed != null)
            windowSubsribed.OnThisClosed -= QuestWindowClosed;
        windowSubsribed = null;
    }

    void Claim()
    {
        if (quest.Orders.IsComplete || !QuestManager.Current.GetReward(quest.Orders))
            StartSettling();
    }

    void Waiting(QuestData claimed, List<Item> paid)
    {
        if (claimed != quest.OwnerQuest)
            return;
        if (instantComplete)
            Complete();
        else
            StartSettling();
    }

    void ExperienceShown()
    {
        if (!gotExp || QuestManager.Current.IsRewardPending(quest.Orders))
            return;
        gotExp = false;
        StartSettling();
    }

    void AnyWindowClosed(WindowBase window) => StartSettling();

    void StartSettling()
    {
        GUIManager.OnWindowClosed -= AnyWindowClosed;
        StopAllCoroutines();
        if (IsPlaying)
            StartCoroutine(Settle());
    }

    IEnumerator Settle()
    {
        yield return Yield.Seconds(gotExp ? MostExperienceSeconds : SettleSeconds);
        if (!gotExp && GUIManager.IsAnyWindowOpened)
            GUIManager.OnWindowClosed += AnyWindowClosed;
        else
            Complete();
    }
}
