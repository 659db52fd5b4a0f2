namespace Vantor.SDK;

/// <summary>Reports the purchases that <see cref="PlayerValue"/> records to the statistics.</summary>
public static class BillingEvents
{
    [AtStart(StartPhase.AfterFirstScene)]
    static void SubscribeEvents()
    {
        PlayerValue.OnPurchaseValidated += static (packageId, price, currency) =>
        {
            Statistics.SetEvent(StatEvent.PAYMENT.Value, packageId);
            Statistics.SetEventPayment(StatPurchaseEvent.inapp_valid, currency, price);
        };
        PlayerValue.OnValueReached += static total => Statistics.SetEvent(StatEvent.EVENT.Value, $"PURCHASE{total}");
        PlayerValue.OnFirstPurchaseInDays += static days => Statistics.SetEvent(StatEvent.EVENT.Value, $"FIRST_PAYMENT_DAY_{days}");
    }
}
