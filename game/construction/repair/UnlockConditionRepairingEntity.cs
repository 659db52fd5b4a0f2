namespace Vantor.Game;

/// <summary>Unlocks when all listed entities are repaired. Those that are missing, or have no <see cref="ComponentRepairableData"/>, count as repaired.</summary>
public class UnlockConditionRepairingEntity : UnlockConditionPlayer
{
    [EntityDefault] public ushort[] RepairableEntities = [0];

    [Stored, Description("the key of a message that tells the player what is missing; left out, there is none")]
    string lockMessageTag = "";

    public bool IsAllRepaired() => Array.TrueForAll(RepairableEntities, static id =>
        PlayerEntities.Current.GetEntityByID(id) is not { IsRuined: true });

    public override bool Init(Player _player)
    {
        base.Init(_player);
        ComponentRepairable.OnRepaired -= OnRepaired;
        if (IsAllRepaired())
            return true;
        ComponentRepairable.OnRepaired += OnRepaired;
        return isUnlocked = false;
    }

    public override void Unsubscribe()
    {
        ComponentRepairable.OnRepaired -= OnRepaired;
        base.Unsubscribe();
    }

    protected override bool CheckUnlocked(bool _showLockMessage)
    {
        if (IsAllRepaired())
            return true;
        if (_showLockMessage && lockMessageTag != "")
            Messages.Show(lockMessageTag.Localize(), 2);
        return false;
    }

    void OnRepaired(EntityBase entity)
    {
        if (!IsAllRepaired())
            return;
        ComponentRepairable.OnRepaired -= OnRepaired;
        TryUnlock();
    }
}
