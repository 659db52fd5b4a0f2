namespace Vantor.SDK;

/// <summary>The list of achievements: waiting rewards first, then the nearest goals, and completed ones last.</summary>
public class UIAchievements : WindowBase
{
    [Stored, MayBeLeftOut, Description("the levels passed, of all")] Text doneCount;
    [Stored, MayBeLeftOut] UIValueSlider progressSlider;
    [Stored] PooledScrollPanel achievementsPool;

    Coroutine filling;

    public PooledScrollPanel AchievementsPool => achievementsPool;
    public IReadOnlyDictionary<int, Achievement> Achievements => AchievementManager.Current.Achievements;

    protected override bool ClosesWithProfile => true;

    public override void OnOpen() => LoadAll();

    public void LoadAll()
    {
        var sortedAchievements = new List<UIAchievementItem.Info>();
        var (unlocked, total) = (0, 0);
        foreach (var achievement in Achievements.Values)
        {
            sortedAchievements.Add(new(achievement, LoadAll));
            if (achievement.IsUnlimited)
                continue;
            unlocked += achievement.LevelIndex + (achievement.IsCompleted ? 1 : 0);
            total += achievement.MaxLevelIndex + 1;
        }
        sortedAchievements.Sort();

        doneCount.text = $"{unlocked}/{total}";
        progressSlider.Set(0, total, true);
        progressSlider.Set(unlocked, false);
        isLoading = true;
        this.StartCoroutine(Fill(sortedAchievements), ref filling);
    }

    /// <summary>The row of an achievement, or null when it is out of view and must not be scrolled to.</summary>
    public UIAchievementItem GetItem(int id, bool autoScroll) =>
        achievementsPool.Find<UIAchievementItem.Info>(info => info.Achievement.ID == id, autoScroll) as UIAchievementItem;

    protected override bool TryOpen()
    {
        var manager = AchievementManager.Current;
        if (!manager.IsAvailable)
            SoaringText.Show(manager.AppearLevel, 1);
        return manager.IsAvailable;
    }

    /// <summary>The rows have their places in the frame after they came.</summary>
    IEnumerator Fill(List<UIAchievementItem.Info> rows)
    {
        yield return null;
        achievementsPool.Set(rows, true);
        yield return null;
        isLoading = false;
    }
}
