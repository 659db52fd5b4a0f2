/*
 * Shows the state of one order as a chest with a request bubble. Init or a state change leads to
 * FollowTask, which shifts the last two states, and Refresh picks the picture from the current
 * state and the one before. Some steps go on later: the animation's events open, close or hide the
 * chest, and AfterPut runs after a delay. While Lock is set, states are still recorded but the
 * chest is left as it is.
 */
namespace Vantor.Game;

/// <summary>The chest of one order. It asks for the goods, swallows them, and throws out the rewards when the order is cleared.</summary>
public class TaskChestViewController : SceneComponent, ITaskChest, IClickable
{
    public enum ChestEvent { OnOpen, OnClose, OnShow, OnHide }

    [Stored] ChestViewController chest;
    [Stored] AnimatorEventReciever _animatorEventReciever;
    [Stored, Description("a completed order shows the chest in its ready pose")] bool _showForTake = true;
    [Stored, Description("a completed order shows the chest and opens it")] bool _openBeforeTake = false;
    [Stored] bool _closeAfterPut = true;
    [Stored] bool _hideAfterPut = false;
    [Stored, Description("the seconds between putting the goods in and closing or hiding")] int delayAfterPut = 2;
    [Stored] DisplayType displayTypeReward = DisplayType.Fountain;
    [Stored] DisplayType displayTypeCargo = DisplayType.Drop;
    [Stored, Description("optional: shows the first reward that is not a currency")] SpritePainter rewardIcon;
    [Stored, Description("taps count only on the player's own map")] bool onlyHomeTap = true;

    QuestInfo _task;
    /// <summary>
    /// The last two states that FollowTask saw. The step between them decides whether goods or
    /// rewards are played or only the resting pose is shown.
    /// </summary>
    QuestState previousState, currentState;
    bool _lock;
    Action<QuestInfo> _onTap;
    ItemProgressBubble bubble;
    BubbleNode bubbleNode;

    public QuestInfo Task => _task;
    public QuestState state => _task?.State ?? QuestState.None;
    public bool TaskIsDeactive => state == QuestState.None;
    public bool TaskIsPending => state == QuestState.Pending;
    public bool TaskIsActive => state == QuestState.Active;
    public bool TaskIsComplete => state == QuestState.Complete;
    public BubbleNode BubbleNode => bubbleNode != null ? bubbleNode : bubbleNode = SceneObject.GetBelow<BubbleNode>(true);

    public bool Lock
    {
        get => _lock;
        set
        {
            _lock = value;
            // Locking hides the bubble, and unlocking brings the chest up to the state that the
            // order has by then.
            Refresh();
        }
    }

    public void Init(QuestInfo task, Action<QuestInfo> onTap)
    {
        (_task, _onTap) = (task, onTap);
        // Clears away what was shown for an earlier order, without a transition; with a null order
        // the chest then stays hidden.
        if (chest.IsVisible())
            chest.Hide(true);
        if (task == null)
            return;
        ShowRewardIcon();
        FollowTask(task);
    }

    public void Hide(bool force) => chest.Hide(force);
    public void Show(bool force) => chest.Show(force);

    public void OnTap()
    {
        if (!onlyHomeTap || Player.Active.IsCurrent)
            _onTap?.Invoke(_task);
    }

    public void Refresh()
    {
        // Leaves before previousState is touched, so a step from Active to Pending under the lock
        // still plays its goods after unlocking.
        if (_lock)
        {
            HideBubble();
            return;
        }
        // The change is shown once, so that unlocking the chest does not throw the same goods again.
        var from = previousState;
        // Example: Active to Pending gives from = Active and calls LoadCargo. The next Refresh
        // finds from = Pending and calls ShowLoaded.
        if (currentState == QuestState.Pending)
            previousState = currentState;

        // An order without tasks has nothing to ask for, and ShowRequest would fail on Tasks[0].
        if (_task == null || _task.Tasks.Count == 0)
            chest.Hide();
        else if (TaskIsActive)
        {
            ShowRequest(from);
            // Returns early because only an active order keeps its bubble; the other branches end
            // in HideBubble.
            return;
        }
        else if (TaskIsPending && from == QuestState.Active)
            LoadCargo();
        else if (TaskIsPending)
            ShowLoaded();
        else if (TaskIsComplete)
            ShowComplete();
        else if (from == QuestState.Complete)
            Unload();
        else
            chest.Hide();
        HideBubble();
    }

    protected override void WhenCreated()
    {
        chest.Hide(true);
        if (BubbleNode == null)
            return;
        // Made once and kept inactive until an order is active. It stays null without a bubble
        // node, so each use checks it.
        bubble = BubbleNode.GroupAdd("taskBubble").AddPrefab<ItemProgressBubble>();
        if (bubble != null)
            bubble.SceneObject.SetActive(false);
    }

    protected override void WhenEnabled()
    {
        _animatorEventReciever.onEvent += OnAnimationEvent;
        QuestInfo.OnStateChange += FollowTask;
        if (_task == null)
            chest.Hide(true);
        else
            FollowTask(_task);
    }

    protected override void WhenDisabled()
    {
        // Drops a waiting AfterPut, which would otherwise close or hide the chest after it was
        // enabled for something else.
        Delay.RemoveQueue(this);
        _animatorEventReciever.onEvent -= OnAnimationEvent;
        QuestInfo.OnStateChange -= FollowTask;
        chest.Hide(true);
    }

    void FollowTask(QuestInfo task)
    {
        // The event is static and comes for other orders as well.
        if (task != _task)
            return;
        (previousState, currentState) = (currentState, task.State);
        Refresh();
    }

    void ShowRewardIcon()
    {
        if (rewardIcon == null || _task.Rewards.Count == 0)
            return;
        // Takes the first reward that has data and is no currency; when there is none, the icon is
        // switched off.
        var goods = _task.Rewards.Find(static reward => reward is not null && reward.Data != null && !reward.Data.Settings.IsCurrency);
        rewardIcon.SceneObject.SetActive(goods is not null);
        if (goods is not null)
            rewardIcon.Sprite = goods.Icon;
    }

    void ShowRequest(QuestState from)
    {
        // An order that goes from complete back to active finds its chest already shown in the
        // ready pose, so only that pose is taken back.
        if (_showForTake && from == QuestState.Complete)
            chest.NonReady();
        else
            chest.Show();
        if (bubble == null)
            return;
        // The bubble gets OnTap too, so a tap on it obeys onlyHomeTap like a tap on the chest.
        bubble.Init(_task.Tasks[0], OnTap);
        bubble.Show();
    }

    void ShowLoaded()
    {
        chest.Close();
        if (!_hideAfterPut)
            chest.Show();
    }

    void ShowComplete()
    {
        // _showForTake is asked first and wins when both flags are set. In the branch for
        // _openBeforeTake, Show is enough, because OnShow then opens the chest.
        if (_showForTake)
        {
            chest.Show();
            chest.Ready(true);
        }
        else if (_openBeforeTake)
            chest.Show();
        else
            chest.Hide();
    }

    void LoadCargo()
    {
        var cargo = new PlayerItems.EffectStack();
        cargo.Remove(_task.Tasks, SceneObject, displayTypeCargo);
        PlayerItems.EffectDelayExecute(cargo);
        // Leaves the chest alone for delayAfterPut seconds, 2 by default, while the goods go in.
        // The queue belongs to this object, so WhenDisabled can remove it.
        Delay.CallInQueueLate(AfterPut, this, delayAfterPut);
        if (bubble != null)
            bubble.CountText.text = "";
    }

    void AfterPut()
    {
        // With both flags set, the chest only closes here and OnClose hides it afterwards. With
        // neither, it stays as it is.
        if (_closeAfterPut)
            chest.Close();
        else if (_hideAfterPut)
            chest.Hide();
    }

    void Unload()
    {
        // A chest that is not shown has nothing to throw the rewards out of, so they are not
        // played.
        if (!chest.IsVisible())
            return;
        if (_showForTake)
            chest.NonReady();
        else if (!_openBeforeTake)
            chest.Open();
        PlayRewards();
    }

    void PlayRewards() => PlayerItems.EffectDelayExecute(_task.Rewards.ToItems(), SceneObject, displayTypeReward);

    void HideBubble()
    {
        if (bubble != null)
            bubble.Hide();
    }

    void OnAnimationEvent(string name)
    {
        if (_task == null || !Enum.TryParse(name, true, out ChestEvent chestEvent))
            return;
        switch (chestEvent)
        {
            case ChestEvent.OnOpen when !_openBeforeTake && !_showForTake && previousState == QuestState.Complete:
                PlayRewards();
                break;
            case ChestEvent.OnClose when _hideAfterPut && TaskIsPending:
                chest.Hide();
                break;
            // A complete order opens its chest only with _openBeforeTake. A pending one keeps it
            // closed over the goods, and an active one opens it to receive them.
            case ChestEvent.OnShow when TaskIsComplete ? _openBeforeTake : !TaskIsPending:
                chest.Open();
                break;
            case ChestEvent.OnHide:
                // Done once the chest is out of sight, so that its next showing starts with a
                // closed lid.
                chest.Close(true);
                break;
        }
    }
}
