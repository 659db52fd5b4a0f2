/*
 * Compares the level once at load and, only if it is too low, listens for level-ups until it is
 * reached. With Level 5, a player loaded at 3 stays subscribed through 4, and at 5 the handler
 * removes itself and sets IsTrue.
 */
namespace Vantor.SDK;

/// <summary>True from a level of the player on.</summary>
public class ConditionLevel : ConditionPlayer
{
    [Description("the level from which the condition is true")]
    public int Level = 2;

    protected override void OnLoaded(Player player)
    {
        IsTrue = player.level >= Level;
        if (!IsTrue)
            Player.OnLevelUp += CheckLevel;
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this also holds when the level was
    /// reached at load.
    /// </summary>
    protected override void OnUnloaded(Player player) => Player.OnLevelUp -= CheckLevel;

    void CheckLevel(Player player)
    {
        if (!player.IsCurrent || player.level < Level)
            return;
        Player.OnLevelUp -= CheckLevel;
        IsTrue = true;
    }

    /// <summary>Tells the player which level it takes.</summary>
    public class Description : ConditionDescription<ConditionLevel>
    {
        public StringLocale LevelNeededLocale = new("level_needed");

        public override string GetDescription(ConditionLevel _condition) =>
            LevelNeededLocale.Get(_condition.Level.ToString(CultureInfo.InvariantCulture));

        public override bool CanShow(ConditionLevel _condition) => true;

        public override void Show(ConditionLevel _condition) => Messages.Show(GetDescription(_condition), 1);
    }
}
