namespace Vantor.SDK;

/// <summary>
/// The experience bar. It may show a lower level than the player has: it then fills up, starts over, and announces each level as it gets there.
/// </summary>
public class UIExpSlider : UIValueSlider
{
    [Stored, MayBeLeftOut] Text levelText;
    [Stored, MayBeLeftOut, Description("replaces the count while the bar is full")] Text maxText;

    // The level that the bar shows, and the player's level at the last load.
    int level, levelLoaded = -1;

    public static event Action OnAnimationEnd;

    public static UIExpSlider instance { get; private set; }

    public static bool IsMaxed => instance != null && instance.IsFull;
    public static bool IsUpdating => instance != null && (instance.isUpdating || instance.level < Player.Current.level);

    static double HeldExperience => PlayerItems.Current.ItemCount(Item.ExperienceID);

    bool IsFull => maxValue <= valueCurrent;

    /// <summary>Moves the bar on by one level if it lags behind.</summary>
    public static void Refresh()
    {
        if (instance != null)
            instance.LevelUp();
    }

    /// <summary>Shows the player's level at once. Levels gained since the load are announced.</summary>
    public override void Init(double _value)
    {
        StopAllCoroutines();
        level = Player.Current.level;
        Set(_value, PlayerExperience.MaxExp, true);
        RefreshMaxIndicator();
        var hasRisen = levelLoaded > 0 && levelLoaded < level;
        levelLoaded = -1;
        if (hasRisen)
            PlayerExperience.LevelUpAnimationFinished();
    }

    /// <summary>Ignores the argument: the bar always runs to the experience that the player has.</summary>
    public override void SetTargetValue(double _targetValue)
    {
        // Stars may still be in the air when the player is destroyed.
        if (Player.Current != null)
            valueTarget = HeldExperience + Math.Max(Player.Current.level - level, 0) * PlayerExperience.ExpAtLevel(level);
    }

    public override void AnimationFinish()
    {
        base.AnimationFinish();
        OnAnimationEnd?.Invoke();
    }

    public override void SetValue(double _value)
    {
        var text = CounterFormat.Of(_value, shortForm, minShort);
        if (maxValue < 0)
        {
            Draw(1, text);
            return;
        }
        Draw(_value >= maxValue ? 1 : (float)(_value / maxValue), text + "/" + CounterFormat.Of(maxValue, shortForm, minShort));
        if (_value >= maxValue)
            LevelUp();
    }

    protected override void WhenCreated()
    {
        instance = this;
        level = Player.Current == null ? 0 : Player.Current.level;
        Player.OnLoaded += CheckLevelLoaded;
    }

    protected override void WhenDestroyed() => Player.OnLoaded -= CheckLevelLoaded;

    void CheckLevelLoaded(Player player, bool isFirstLoad) => level = levelLoaded = Player.Current.level;

    void LevelUp()
    {
        if (level >= Player.Current.level)
        {
            RefreshMaxIndicator();
            return;
        }
        level++;
        valueCurrent = 0;
        Set(HeldExperience, PlayerExperience.ExpAtLevel(level), false);
        RefreshMaxIndicator();
        PlayerExperience.LevelUpAnimationFinished();
    }

    void RefreshMaxIndicator()
    {
        var showsMax = IsFull && maxValue >= 0;
        maxText.SceneObject.SetActive(showsMax);
        SetActiveCount(!showsMax);
        levelText.text = level.ToString(CultureInfo.InvariantCulture);
    }
}
