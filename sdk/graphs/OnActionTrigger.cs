namespace Vantor.SDK;

/// <summary>Starts a flow whenever its trigger fires.</summary>
public class OnActionTrigger : FlowEventNode
{
    public ActionTrigger Trigger;

    FlowOutput output;

    protected override void RegisterPorts() => output = FlowOutput("Out");

    protected override void AfterGraphStarted()
    {
        Trigger.OnTriggered += OnTriggered;
        Trigger.Init();
    }

    protected override void OnGraphStopped()
    {
        Trigger.OnTriggered -= OnTriggered;
        Trigger.DeInit();
    }

    void OnTriggered() => output.Call();
}
