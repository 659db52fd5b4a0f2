namespace Vantor.SDK;

/// <summary>Says that an option costs items. It never hides the option; the dialogue window takes the price.</summary>
public class ItemRequired : GraphCondition
{
    [Id(typeof(ItemDatabase))]
    public GraphValue<int> ID = new();

    public GraphValue<double> Count = 10d;

    public override string info => $"Pay: {ItemNodeText.Label(ID.Value, ID)} x {Count}";

    public bool IsItemRequired() => Count.Value > 0;

    public Item GetPrice() => new(ID.Value, Count.Value);

    protected override bool Check() => true;
}
