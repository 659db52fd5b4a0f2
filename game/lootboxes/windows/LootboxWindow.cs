namespace Vantor.Game;

/// <summary>
/// Shows opened lootboxes one after another. Those that are left when it is closed by Escape or by another window wait for its next opening.
/// </summary>
public abstract class LootboxWindow<T> : WindowBase where T : UILootbox.QueueElement
{
    /// <summary>The lootboxes that wait, with the next one first.</summary>
    protected readonly List<T> showQueue = [];

    protected T activeElement;

    public override void OnAfterClose()
    {
        if (showQueue.Count > 0 && !IsOpened)
            OpenWindowQueued();
    }

    /// <summary>Ends the show of a lootbox: its items fly to their counters, and its opener is told.</summary>
    public virtual void CollectActive()
    {
        if (activeElement is not { } element)
            return;
        activeElement = null;
        if (element.PlayDropEffect)
            PlayGains(element);
        element.OnCollect?.Invoke();
    }

    protected abstract void OnOpenLootbox(Lootbox lootbox, bool inQueue, bool playDropEffect, Action onCollected);

    protected abstract void PlayGains(T element);

    protected T TakeNext()
    {
        var next = showQueue[0];
        showQueue.RemoveAt(0);
        return next;
    }

    protected override bool TryOpen() => showQueue.Count > 0;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        LootboxController.OnOpen += OnOpenLootbox;
        Player.OnUnload += OnUnload;
    }

    protected override void WhenDestroyed()
    {
        LootboxController.OnOpen -= OnOpenLootbox;
        Player.OnUnload -= OnUnload;
        Delay.RemoveQueue(this);
        base.WhenDestroyed();
    }

    void OnUnload(Player player)
    {
        showQueue.Clear();
        activeElement = null;
        Delay.RemoveQueue(this);
        if (IsOpened)
            Close(true);
    }
}
