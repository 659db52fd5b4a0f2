namespace Vantor.SDK;

/// <summary>Reports every payment that spent gems to the statistics.</summary>
static class ItemEvents
{
    [AtStart(StartPhase.AfterFirstScene)]
    static void SubscribeEvents() => Payment.OnSuccessfulPayment += static (tag, _) => Statistics.SetEvent(StatEvent.GEM, tag);
}
