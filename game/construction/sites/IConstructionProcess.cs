namespace Vantor.Game;

/// <summary>Takes the deposits of a site, runs its timer and finishes it. The site updates its own fields in the event handlers.</summary>
public interface IConstructionProcess
{
    event Action OnConstructionStarted;

    /// <summary>The timer has ended, and the player may confirm.</summary>
    event Action OnReadyForComplete;

    event Action OnComplete;

    /// <summary>The price was taken out of the deposits. The argument is what remains of them.</summary>
    event Action<List<Item>> OnSpendDepositedItems;

    event Action OnClearConstructionData, OnSpeedUp;

    /// <summary>The site was finished for the first time.</summary>
    event Action OnRepair;

    /// <summary>Makes the site ready if its timer has ended, or else waits for that.</summary>
    void CheckTime();

    bool IsReadyForComplete();

    void SpeedUp(bool free);

    /// <summary>Pays the item, with gems for what is missing, and counts that entry of the price as handed in.</summary>
    void TryDepositItem(Item item, SceneObject sourceObject, string paymentTag);

    /// <inheritdoc cref="TryDepositItem"/>
    void TryDepositItems(List<Item> items, SceneObject sourceObject, string paymentTag);

    void ConfirmConstructionComplete();
}
