namespace Vantor.Game;

/// <summary>Shows how far a room is and where its rewards lie, and hands out a reward that is due.</summary>
public class UIProgressPanel : SceneComponent
{
    [Stored, Description("shows the last reward")] Button collect;
    [Stored] UIMultistageSlider progressSlider;
    [Stored] UIRoomRewardHint hint;
    [Stored, MayBeLeftOut, Description("mode 1 when the room is finished")] ModeSwitcher modeSwitcher;
    [Stored, Description("what a reward waits for; leave out Windows to pay it inside the panel's own window")]
    QueueConditions rewardConditions = QueueConditions.Default;

    IRoom _room;

    /// <summary>Raised when the player has taken a reward from its presenter; see <see cref="Room.OnCollectReward"/>.</summary>
    public event Action OnRewardCollected;

    public void Init(IRoom room) => _room = room;

    public void Show()
    {
        var (room, data, finished) = (_room, _room.Data, _room.GetFinishedCount());
        progressSlider.Set(finished, data.stages.Count, false);
        if (data.rewards.Length > 0)
        {
            progressSlider.SetStages(Array.ConvertAll(data.rewards[..^1], reward => (double)reward.stepCount));
            progressSlider.OnDelimiterClick -= OnDelimiterClick;
            progressSlider.OnDelimiterClick += OnDelimiterClick;
        }
        collect.Clicks.Clear();
        if (room.RewardCollected(finished))
            collect.Clicks.Add(() => ShowRewardHint(data));
        else
            Delay.Queue.CallInQueue(this, () => HandOut(room), rewardConditions);
        modeSwitcher.Mode = finished == data.stages.Count ? 1 : 0;
    }

    public void StageClick(RoomData _room, Transform _stageTransform, float _stageValue) => hint.Init(_room.GetReward(_stageValue), _stageTransform);

    public void ShowRewardHint(RoomData _room) => hint.Init(_room.GetReward(_room.stages.Count), collect.Transform);

    protected override void WhenEnabled()
    {
        if (_room != null)
            Show();
    }

    protected override void WhenDisabled()
    {
        progressSlider.OnDelimiterClick -= OnDelimiterClick;
        collect.Clicks.Clear();
    }

    protected override void WhenDestroyed() => Delay.RemoveQueue(this);

    void OnDelimiterClick(Transform mark, float fraction) => StageClick(_room.Data, mark, fraction);

    void HandOut(IRoom room)
    {
        if (!room.GiveReward(SceneObject, () => OnRewardCollected.Execute()) && IsActiveAndEnabled)
            Show();
    }
}
