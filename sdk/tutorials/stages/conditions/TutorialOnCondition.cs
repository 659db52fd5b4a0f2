namespace Vantor.SDK;

/// <summary>Waits until a condition is true, or false.</summary>
public class TutorialOnCondition : TutorialCondition
{
    public ICondition condition;

    [Description("the value that it waits for")]
    public bool isTrue = true;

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
        condition.Init();
        condition.OnChanged += Test;
        Test(condition);
    }

    protected override void End()
    {
        if (!isInitialized)
            return;
        isInitialized = false;
        condition.OnChanged -= Test;
        condition.DeInit();
    }

    protected override string Autoname() => ": " + (condition?.GetType().Name ?? "null");

    void Test(ICondition changed)
    {
        if (condition.IsTrue == isTrue)
            Complete();
    }
}
