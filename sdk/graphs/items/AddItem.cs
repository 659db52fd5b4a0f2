namespace Vantor.SDK;

/// <summary>Gives the player an item, or with a negative count takes it. It fails when the inventory refuses.</summary>
public class AddItem : GraphAction<Transform>
{
    [Id(typeof(ItemDatabase))]
    public GraphValue<int> Item = -1;

    public GraphValue<double> Count = 1d;
    public DisplayType DisplayType;

    public override string info => ItemNodeText.Change(ItemNodeText.Label(Item.Value, Item), Count.Value);

    internal static bool Change(int id, double count, SceneObject source, DisplayType display) => count >= 0
        ? PlayerItems.Current.AddItem(id, count, source, ProcessMethod.Reject, display)
        : PlayerItems.Current.RemoveItem(id, -count, source, display);

    protected override void OnExecute() => End(Change(Item.Value, Count.Value, agent.SceneObject, DisplayType));
}
