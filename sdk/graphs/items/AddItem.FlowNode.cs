namespace Vantor.SDK.FlowNodes;

/// <summary>Gives the player an item, or with a negative count takes it. Its value is the inventory's answer.</summary>
public class AddItem : CallableNode<bool>
{
    public DisplayType DisplayType;
    public double Count = 1;

    public ValueInput<int> ItemId { get; private set; }

    public override string name => ItemNodeText.Change(
        Port("ItemID") is { IsConnected: true } ? "[CONNECTED]" : ItemNodeText.Label(ItemId.value, ItemId), Count);

    protected override void RegisterPorts()
    {
        base.RegisterPorts();
        ItemId = AddPort(new ValueInput<int>("ItemID", -1) { TextForm = new IdAttribute(typeof(ItemDatabase)) });
    }

    protected override bool Invoke(SceneObject agent) => SDK.AddItem.Change(ItemId.value, Count, agent, DisplayType);
}
