namespace Vantor.SDK;

/// <summary>True when the address of a server is set. What needs that server is hidden without it.</summary>
public class ConditionServer : Condition
{
    [Description("asks for the server of promotions, and not for that of profiles")]
    public bool promotions;

    protected override void OnInit() => IsTrue = !string.IsNullOrEmpty(promotions ? NetworkConfig.ContentServerUrl : NetworkConfig.ServerUrl);

    protected override void OnDeInit() { }
}
