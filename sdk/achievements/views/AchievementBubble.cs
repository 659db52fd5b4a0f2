namespace Vantor.SDK;

/// <summary>Shows a medal over a map object while the reward of an achievement waits. A tap on it opens the achievements.</summary>
public class AchievementBubble : SceneComponent
{
    [Stored, Description("left out, the node of this object")] BubbleNode bubbleNode;
    [Stored, Description("the key of its group among the object's bubbles")] string groupKey = "achievementsBubble";
    [Stored, Description("the medal of each level")] Sprite[] levelSprites = new Sprite[3];

    int currentLevel = -1;
    BubbleIcon bubble;

    BubbleNode Node => bubbleNode != null ? bubbleNode : Bubbles.GetBubbleNode(Transform);
    BubbleGroup Group => Node.GroupFind(groupKey) is var group && group != null ? group : Node.GroupAdd(groupKey);

    /// <summary>Shows the medal of a level index. An index without a picture removes the bubble.</summary>
    public void Refresh(int level)
    {
        if (level == currentLevel)
            return;
        currentLevel = level;
        if (!levelSprites.IsInRange(level))
        {
            if (bubble != null)
                bubble.Remove();
            bubble = null;
            return;
        }

        if (bubble == null)
        {
            bubble = Group.AddPrefab<BubbleIcon>(BubbleType.Drop);
            bubble.AddOnClick(static () => WindowBase.GetElement<UIAchievements>().Open());
        }
        bubble.Set(levelSprites[level]);
        bubble.Show();
    }

    protected override void WhenEnabled()
    {
        if (Player.Current == null || Player.Active != Player.Current)
            return;
        Player.OnLevelUp += OnLevelUp;
        Player.OnLoadFinished += OnLoadFinished;
        AchievementManager.OnRewardReady += OnRewardReady;
        AchievementManager.OnUnlocked += OnUnlocked;
        ShowHighest();
    }

    protected override void WhenDisabled()
    {
        Player.OnLevelUp -= OnLevelUp;
        Player.OnLoadFinished -= OnLoadFinished;
        AchievementManager.OnRewardReady -= OnRewardReady;
        AchievementManager.OnUnlocked -= OnUnlocked;
    }

    void ShowHighest()
    {
        if (this != null && IsActiveAndEnabled && AchievementManager.Current.IsAvailable)
            Refresh(AchievementManager.Current.GetRewardReadyLevel());
    }

    void OnRewardReady(Achievement achievement)
    {
        if (AchievementManager.Current.IsAvailable)
            Refresh(achievement.IsUnlimited ? levelSprites.Length - 1 : achievement.LevelIndex);
    }

    // The steps may meet the next goal too, which shows only after the level has been passed.
    void OnUnlocked(Achievement achievement) => Delay.Call(ShowHighest);

    void OnLevelUp(Player player) => ShowHighest();
    void OnLoadFinished(Player player, bool isFirstLoad) => ShowHighest();
}
