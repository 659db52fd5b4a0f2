namespace Vantor.SDK;

/// <summary>Unlocked while a condition is true. It never raises OnUnlocked, so its owner must poll it.</summary>
public class UnlockICondition : UnlockCondition
{
    public ICondition Condition;

    protected override bool IsDynamicCondition => true;

    public override bool Init(object _owner)
    {
        base.Init(_owner);
        Condition.Init();
        return Condition.IsTrue;
    }

    public override void Unsubscribe()
    {
        Condition.DeInit();
        base.Unsubscribe();
    }

    protected override bool CheckUnlocked(bool _showLockMessage) => Condition.IsTrue;
}
