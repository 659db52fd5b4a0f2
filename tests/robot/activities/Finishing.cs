namespace Cloverfold.Tests;

/// <summary>Taps what has been paid for and is ready: tents, mended ruins, building sites and new land.</summary>
sealed class Finishing : Activity
{
    public override Turns Turn => Turns.Rewards;

    public override bool Act()
    {
        var acted = false;
        foreach (var entity in PlayerEntities.Current.GetEntities(static entity => IsReady(entity) && IsOnOpenLand(entity)))
            acted |= Try($"finishes {entity}", () =>
            {
                Hands.Tap(entity);
                if (Hands.Window is UIDialog)
                    Hands.Confirm();
                return Hands.WaitUntil(() => entity.IsDestroyed || !IsReady(entity), 5);
            });
        foreach (var area in AreaManager.Instance.AreasInProgress.FindAll(static area => !area.IsTimerRunning && !area.Unlocked))
            acted |= Try($"steps onto {area.ObjectName}", () =>
            {
                Hands.Tap(area);
                return area.Unlocked;
            });
        return acted;
    }

    public override void Ask(Needs needs)
    {
        foreach (var entity in PlayerEntities.Current.GetEntities(static entity => !entity.isComplete))
            if (entity.GetCustomComponent<CCBuildingData>() is { price: { } materials })
                needs.Add(materials);
    }

    static bool IsReady(EntityBase entity) => entity is EntityBuilder { IsComplete: true }
        || (entity.GetCustomComponent<CCBuildingData>() is { IsReadyForComplete: true } tent && CanPay(tent.price ?? []))
        || entity.GetData<ComponentRepairableData>() is { IsRepairTimeout: true }
        || (entity.GetCustomComponent<CCRepairable>() is { isRepaired: false, RepairingFinishTime: > 0 } repair && repair.RepairingFinishTime < Clocks.time)
        || (entity.GetCustomComponent<CCConstructionSite>() is { UnderConstruction: true } site && site.EndTime <= Clocks.time);
}
