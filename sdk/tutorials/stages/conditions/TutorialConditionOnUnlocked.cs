namespace Vantor.SDK;

/// <summary>Waits until an unlock condition is met.</summary>
public class TutorialConditionOnUnlocked : TutorialCondition
{
    public IUnlockCondition condition = new UnlockConditionLevel();

    bool isInitialized;

    protected override void Begin()
    {
        if (condition == null)
        {
            EngineLog.Error("Unlock condition is empty", this);
            Complete();
            return;
        }
        isInitialized = true;
        condition.Init(Player.Current);
        if (condition.IsUnlocked(false))
            Complete();
        else
            condition.OnUnlocked += Complete;
    }

    protected override void End()
    {
        if (!isInitialized)
            return;
        isInitialized = false;
        condition.OnUnlocked -= Complete;
        condition.Unsubscribe();
    }

    protected override string Autoname() => ": " + (condition?.GetType().Name ?? "null");
}
