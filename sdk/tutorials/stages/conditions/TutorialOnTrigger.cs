namespace Vantor.SDK;

/// <summary>Waits until a trigger goes off.</summary>
public class TutorialOnTrigger : TutorialCondition
{
    public IActionTrigger trigger;

    bool isInitialized;

    protected override void Begin()
    {
        if (trigger == null)
        {
            EngineLog.Error("Trigger is empty", this);
            Complete();
            return;
        }
        isInitialized = true;
        trigger.Init();
        trigger.OnTriggered += Complete;
    }

    protected override void End()
    {
        if (!isInitialized)
            return;
        isInitialized = false;
        trigger.OnTriggered -= Complete;
        trigger.DeInit();
    }

    protected override string Autoname() => ": " + (trigger?.GetType().Name ?? "null");
}
