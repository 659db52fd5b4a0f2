/*
 * Counts steps towards the goal of the current level and moves from level to level. Setting Steps
 * is the motor: it raises OnStepsChanged and, once the goal is met, calls TryUnlock, which either
 * stops at an unclaimed reward or goes on to Unlock. GetReward later resumes from that stop.
 * Unlock advances the level, or completes the achievement at the last one. The steps come from an
 * observer cloned from the entry's template, which Init starts and Deinit stops.
 */
namespace Vantor.SDK;

/// <summary>The player's progress in one achievement. A reached level with a reward waits until that is claimed.</summary>
public sealed class Achievement : ISerializable<JsonObject>, IDisposable
{
    int steps, levelIndex;

    // The last level whose reward counts as taken.
    int rewardIndex = -1;

    string levelTitle;
    AchievementObserver observer;

    /// <summary>
    /// The id must exist in the database, because setting LevelIndex reads Data.
    /// </summary>
    public Achievement(int id)
    {
        ID = id;
        LevelIndex = 0;
    }

    public Achievement(AchievementData data) : this(data.ID) { }
    public Achievement(JsonObject data) => Deserialize(data);

    public static event Action<Achievement> OnStepsChanged, OnRewardReady, OnRewardReceived, OnCompleted;

    /// <summary>A level is being passed. The achievement is still at that level.</summary>
    public static event Action<Achievement> OnUnlocked;

    public int ID
    {
        get;
        // Data changes together with the id and is null for an unknown one, which Deserialize and
        // the manager test for.
        private set => (field, Data) = (value, AchievementDatabase.Get(value));
    }

    public AchievementData Data { get; private set; }

    /// <summary>Its position in the manager's list.</summary>
    public int Order { get; internal set; }

    public AchievementLevel Level { get; private set; }

    public int Steps
    {
        get => steps;
        set
        {
            // The event comes before the unlock, so listeners still see the level whose goal was
            // just met.
            steps = value;
            OnStepsChanged.Execute(this);
            if (IsUnlocked)
                TryUnlock(false);
        }
    }

    public int LevelIndex
    {
        get => levelIndex;
        private set
        {
            // An index outside the levels falls back to 0, for example when a save names level 4
            // and only three levels are left.
            levelIndex = IsUnlimited || AllLevels.IsInRange(value) ? value : 0;
            Level = IsUnlimited ? Data.GetUnlimitedLevel(levelIndex) : AllLevels[levelIndex];
            levelTitle = IsUnlimited ? Data.Title : $"{Data.Title}_{levelIndex}";
        }
    }

    public int MaxLevelIndex => IsUnlimited ? int.MaxValue : AllLevels.Length - 1;
    public int MaxSteps => Level.Goal;

    /// <summary>The goal of the current level is met.</summary>
    public bool IsUnlocked => steps >= MaxSteps;

    /// <summary>
    /// With levelIndex 2, a rewardIndex of 1 means that the reward of level 2 is still open.
    /// </summary>
    public bool IsRewarded => rewardIndex >= 0 && rewardIndex >= levelIndex;
    public bool IsRewardReady => IsUnlocked && !IsRewarded;
    public bool IsCompleted => levelIndex == MaxLevelIndex && IsRewarded;
    public bool IsHidden => !IsUnlocked && Data.IsHidden;

    public AchievementState State => IsCompleted ? AchievementState.Completed
        : IsUnlocked ? AchievementState.Unlocked
        : IsHidden ? AchievementState.Hidden
        : AchievementState.Revealed;

    public bool IsIncremental => Data.IsIncremental;
    public bool IsMultiplayer => Data.IsMultiplayer;
    public bool IsUnlimited => Data.IsUnlimited;
    public Sprite Icon => Data.Icon;
    public AchievementLevel[] AllLevels => Data.Levels;
    public AchievementId SocialID => IsUnlimited ? AchievementId.Empty : Level.SocialID;

    public string Title => Data.Title.Localize();
    public string TitleWithNeedCount => WithGoal(Data.Title);
    public string Description => WithGoal(Data.Description);
    public string LevelTitle => levelTitle.Localize();
    public string LevelDescription => WithGoal(levelTitle + "_description");

    public void Increment(int stepsToIncrement) => Steps += stepsToIncrement;
    public void Set(int steps) => Steps = steps;
    public void Discard() => Steps = Level.InitSteps;

    /// <summary>Passes the level, unless its reward has to be claimed first. With <paramref name="force"/> the reward counts as taken.</summary>
    public bool TryUnlock(bool force)
    {
        if (!force && Level.Reward.Length > 0 && !IsRewarded)
        {
            OnRewardReady.Execute(this);
            return false;
        }

        // Set before Unlock, because a forced call below the goal comes back here through the
        // Steps setter with force off, and only a reward that counts as taken lets it pass.
        rewardIndex = levelIndex;
        Unlock();
        return true;
    }

    public void Unlock()
    {
        if (!IsUnlocked)
        {
            // The setter calls TryUnlock, which passes the level or stops at its reward, so going
            // on here would pass a level twice.
            Steps = MaxSteps;
            return;
        }

        OnUnlocked.Execute(this);
        if (levelIndex == MaxLevelIndex)
        {
            DropObserver();
            OnCompleted.Execute(this);
            return;
        }

        // MaxSteps follows the level, so the old goal has to be read before the index moves.
        var passedGoal = MaxSteps;
        LevelIndex++;
        // After a goal of 10 passed with 12 steps, a next level with InitSteps 10 keeps the 12,
        // and one with InitSteps 0 starts again from 0.
        if (Level.InitSteps < passedGoal)
            Steps = Level.InitSteps;
    }

    /// <summary>Claims the reward of a reached level. A reward that does not fit stays ready.</summary>
    /// <param name="parent">Where the items fly from, or null.</param>
    public void GetReward(SceneObject parent)
    {
        if (IsRewarded)
        {
            // The reward is already taken, so only the step to the next level is left to do.
            if (IsUnlocked)
                Unlock();
            return;
        }

        // Returns before anything is marked as taken, so the claim can be repeated.
        if (!PlayerItems.Current.AddItems(Level.Reward, parent))
            return;
        rewardIndex = levelIndex;
        OnRewardReceived.Execute(this);
        Unlock();
    }

    /// <summary>Starts to count.</summary>
    public void Init()
    {
        // While another player's profile is active, only multiplayer achievements count.
        if (IsCompleted || Data.Holder == null || (Player.Active != Player.Current && !IsMultiplayer))
            return;
        if (observer == null)
            observer = Data.Holder.Clone(AchievementManager.Current.Transform).Get<AchievementObserver>();
        observer.Begin(this);
    }

    public void Deinit()
    {
        if (observer != null)
            observer.End();
    }

    public void Dispose() => DropObserver();

    public JsonObject Serialize() => new() { ["id"] = ID, ["stp"] = steps, ["lvl"] = levelIndex, ["rew"] = rewardIndex };

    public void Deserialize(JsonObject _data)
    {
        ID = _data.Get("id", -1);
        // Without an entry the rest cannot be read; the caller recognises the failure by the null
        // Data.
        if (Data == null)
            return;
        // Written to the field, not the property, so that loading raises no event and passes no
        // level.
        steps = _data.Get("stp", 0);
        LevelIndex = _data.Get("lvl", 0);
        // Capped at the last level, so a saved 4 becomes 2 when three levels exist.
        rewardIndex = Math.Min(_data.Get("rew", -1), MaxLevelIndex);
    }

    string WithGoal(string key) => Language.Get(key, [MaxSteps.ToString(CultureInfo.InvariantCulture)]);

    void DropObserver()
    {
        // The observer is told to end before its object is destroyed.
        Deinit();
        if (observer != null)
            EngineObject.Destroy(observer.SceneObject);
        observer = null;
    }
}
