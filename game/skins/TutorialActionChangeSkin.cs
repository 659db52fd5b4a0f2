/*
 * Runs one skin change when the tutorial reaches it and completes at once. Begin chooses the
 * operation, and Apply sends it to a single skin or to a category of the SkinManager. The results
 * of the attempts are ignored, so a refused change does not hold the tutorial up.
 */
namespace Vantor.Game;

/// <summary>Gives, takes away, puts on or takes off one skin, or all skins of a category.</summary>
public class TutorialActionChangeSkin : TutorialAction
{
    public enum ActionType
    {
        None = 0,
        Unlock = 1,
        Lock = 2,
        Activate = 3,
        Deactivate = 4,
    }

    public ActionType actionType = ActionType.Unlock;

    [Id(typeof(SkinDatabase)), Description("left out, all skins of categoryId are meant")]
    public int skinId = -1;

    [Category, Description("a category of the skin database")]
    public int categoryId = -1;

    [Description("the skin is lent until this season closes, and not at all if it is closed")]
    public string seasonName = "";

    [Description("the seconds for which the skin is lent; 0 gives it for ever")]
    public int duration;

    [Description("the unlocked skin is also put on")]
    public bool forceActivation;

    static SkinManager Skins => SkinManager.Current;

    protected override void Begin()
    {
        switch (actionType)
        {
            case ActionType.Unlock:
                Unlock();
                break;
            case ActionType.Lock:
                Apply(Skins.TryLockByID, Skins.TryLockByCategory);
                break;
            case ActionType.Activate:
                Apply(Skins.TryActivateByID, Skins.TryActivateByCategory);
                break;
            case ActionType.Deactivate:
                Apply(Skins.TryDeactivateByID, Skins.TryDeactivateByCategory);
                break;
        }
        Complete();
    }

    void Unlock()
    {
        // At clock time 1000 a duration of 60 ends at 1060; 0 or less gives Permanent.
        var endTime = duration >= 1 ? Clocks.time + duration : Skin.Permanent;
        // A season that is found overrides the duration, while an unknown name leaves it in force.
        if (!string.IsNullOrEmpty(seasonName) && SeasonManager.Active.Get(seasonName) is { } season)
        {
            if (season.IsClosed)
                return;
            endTime = season.ClosingTime;
        }
        Apply(id => Skins.TryUnlockByID(id, endTime), category => Skins.TryUnlockByCategory(category, endTime));
        // With the automatic setting on, TryUnlock has put the skin on already. For a category,
        // TryAll goes from last to first, so each owner ends up in its earliest unlocked skin
        // there.
        if (forceActivation && !Skins.AutoActivateUnlockedSkin)
            Apply(Skins.TryActivateByID, Skins.TryActivateByCategory);
    }

    /// <summary>
    /// Id 0 is a valid skin; only a negative skinId turns to the category.
    /// </summary>
    void Apply(Predicate<int> toSkin, Predicate<int> toCategory)
    {
        if (skinId >= 0)
            toSkin(skinId);
        else
            toCategory(categoryId);
    }
}
