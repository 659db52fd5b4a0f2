namespace Vantor.SDK;

/// <summary>Takes items from the player. It fails when they cannot be taken.</summary>
public class RemoveItems : GraphAction
{
    public GraphValue<List<Item>> Items = new();
    public GraphValue<DisplayType> Display = DisplayType.Normal;

    [Description("with a tag the items are a payment, and what is missing is bought with gems without asking")]
    public GraphValue<string> PaymentTag = "";

    [Description("receives the outcome")]
    public GraphValue<bool> IsSuccess = new();

    public override string info => $"Remove {Items}";

    protected override void OnExecute()
    {
        if (Items.Value is not { } items)
        {
            EngineLog.Warning("List of items was null", ownerAgent);
            End(true);
        }
        else if (string.IsNullOrWhiteSpace(PaymentTag.Value))
            Complete(PlayerItems.Current.RemoveItems(items, ownerAgent.SceneObject, Display.Value));
        else
            Payment.Pay(items, () => Complete(true), () => Complete(false), ownerAgent.SceneObject, false, Display.Value, PaymentTag.Value);
    }

    void Complete(bool isSuccess)
    {
        IsSuccess.Value = isSuccess;
        End(isSuccess);
    }
}
