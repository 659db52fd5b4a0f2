namespace Vantor.SDK;

/// <summary>Gives a stored value to whatever reads its port.</summary>
public class GetValueNode : BaseConversationNode
{
    public string key = "";

    public override void Do() => Complete();

    public override object GetValue(Port port) => Owner.GetValue(key);

    protected override void RegisterPorts() => AddValuePort<int>("value", PortDirection.Output);
}
