namespace Vantor.SDK;

/// <summary>Gives a text in the player's language to whatever reads its port.</summary>
public class GetStringLocaleNode : BaseConversationNode
{
    public StringLocale text = new();

    public override void Do() => Complete();

    public override object GetValue(Port port) => text;

    protected override void RegisterPorts() => AddValuePort<StringLocale>("value", PortDirection.Output);
}
