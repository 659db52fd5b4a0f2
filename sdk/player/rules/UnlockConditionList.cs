namespace Vantor.SDK;

/// <summary>Unlocked once all its conditions are, or with `any` at least one. Then it stays so.</summary>
public class UnlockConditionList : UnlockConditionPlayer, IUnlockConditionList
{
    [Stored] IUnlockCondition[] conditions = [];
    [Stored, Description("one of the conditions is enough")] bool any;

    public IUnlockCondition[] Conditions => conditions;

    public override bool Init(Player _player)
    {
        base.Init(_player);
        foreach (var member in conditions)
        {
            member.Init(Owner);
            member.OnUnlocked += TryUnlock;
        }
        isUnlocked = false;
        TryUnlock();
        return isUnlocked;
    }

    public override void Unsubscribe()
    {
        foreach (var member in conditions)
        {
            member.OnUnlocked -= TryUnlock;
            member.Unsubscribe();
        }
        base.Unsubscribe();
    }

    /// <summary>Checks only as many conditions as necessary, so that the player gets one message and not several.</summary>
    protected override bool CheckUnlocked(bool _showLockMessage)
    {
        foreach (var member in conditions)
            if (member.IsUnlocked(_showLockMessage) == any)
                return any;
        return !any;
    }
}
