namespace Vantor.SDK;

/// <summary>Unlocks when the player reaches a level.</summary>
public class UnlockConditionLevel : UnlockConditionPlayer
{
    public int RequiredLevel = 1;

    [Stored, Description("the key of the message that names the level")] string needLevelTag = "Level_needed";
    [Stored, Description("the key of the message for a level above the highest")] string comingSoonTag = "coming_soon";

    public override bool Init(Player _player)
    {
        base.Init(_player);
        Player.OnLevelUp -= OnLevelUp;
        if (Owner == null || Owner.level >= RequiredLevel)
            return true;
        Player.OnLevelUp += OnLevelUp;
        return isUnlocked = false;
    }

    public override void Unsubscribe()
    {
        Player.OnLevelUp -= OnLevelUp;
        base.Unsubscribe();
    }

    protected override bool CheckUnlocked(bool _showLockMessage)
    {
        if (_showLockMessage && RequiredLevel > PlayerExperience.Maxlevel)
        {
            Messages.Show(comingSoonTag.Localize(), 1);
            return false;
        }
        if (Owner == null || Owner.level >= RequiredLevel)
            return true;
        if (_showLockMessage)
            Messages.Show(Language.Get(needLevelTag, RequiredLevel.ToString(CultureInfo.InvariantCulture)), 1);
        return false;
    }

    void OnLevelUp(Player player)
    {
        if (player != Owner || player.level < RequiredLevel)
            return;
        Player.OnLevelUp -= OnLevelUp;
        TryUnlock();
    }
}
