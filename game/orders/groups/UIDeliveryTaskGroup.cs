namespace Vantor.Game;

/// <summary>The row of one group in the groups window: its main order, its members, and new members for a video.</summary>
public class UIDeliveryTaskGroup : GUIItem, IHaveTaskUser, IViewModel
{
    [Stored, Description("the ad tag of the video that replaces the members")] string adsTag = "port";

    ITaskUserEx owner;

    public new event Action<object> OnInit, OnDeInit;
    public event Action<object> OnSelected { add { } remove { } }

    public BDObject<QuestInfo> MainTask { get; } = new();
    public BDEnum<QuestState> MainTaskState { get; } = new();
    public BDList<QuestInfo> SubTasks { get; } = new();

    /// <summary>It has an action only while the members can be replaced and a video is ready.</summary>
    public BDAction Reroll { get; } = new();

    public ITaskUserEx GetTaskUser() => owner;

    public void Init(ITaskUserEx taskUser, QuestInfo mainQuest)
    {
        owner = taskUser;
        MainTask.Value = mainQuest ?? new QuestInfo();
        MainTaskState.Value = MainTask.Value.State;
        RefreshSubTasks();
        Unsubscribe();
        QuestInfo.OnStateChange += OnTasksUpdate;
        AdsVantor.OnVideoReady += ActivateRerollButton;
        Init();
        OnInit?.Invoke(this);
    }

    public void DeInit() => Deinit();

    public override void Deinit()
    {
        owner = null;
        Unsubscribe();
        base.Deinit();
        OnDeInit?.Invoke(this);
    }

    public void RefreshSubTasks()
    {
        SubTasks.Replace(owner?.GetTaskGenerator() == null ? null : owner.GetTasks());
        ActivateRerollButton();
    }

    /// <summary>Offers the video if all orders may be skipped and none is filled yet, because the player would lose what he has handed over.</summary>
    public void ActivateRerollButton()
    {
        var members = new List<QuestInfo>(SubTasks.Value);
        var isOffered = members.Count > 0 && MainTask.Value.IsSkipable
            && members.TrueForAll(static member => member is { IsSkipable: true, State: QuestState.None or QuestState.Active })
            && AdsVantor.RewardVideoReady(adsTag);
        Reroll.Value = isOffered ? AdsReplaceRequest : null;
    }

    public void AdsReplaceRequest()
    {
        var (window, main) = (GUIManager.Instance.GetWindow<UIDeliveryTaskGroupsWindow>(), MainTask.Value);
        if (window.IsRequestExists(main))
            AdsVantor.ShowRewardVideo(OnVideoEnded, adsTag);
        else
            ShowVideoSkipped();

        void OnVideoEnded(bool isWatched)
        {
            if (isWatched)
                window.UpdateRequest(main);
            else
                ShowVideoSkipped();
        }
    }

    internal static void ShowVideoSkipped() => Messages.Show("ads_skipped".Localize(), 1);

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        QuestInfo.OnStateChange -= OnTasksUpdate;
        AdsVantor.OnVideoReady -= ActivateRerollButton;
    }

    void OnTasksUpdate(QuestInfo quest)
    {
        if (quest == MainTask.Value)
        {
            MainTask.Refresh();
            MainTaskState.Value = quest.State;
        }
        else if (SubTasks.Value.Contains(quest))
            RefreshSubTasks();
    }
}
