namespace Vantor.SDK;

/// <summary>
/// Keeps the <see cref="ResourceIndicator"/> on its object at the count that the player owns of an item. Use it for counters that nothing flies
/// to, because it shows every change at once.
/// </summary>
public class ItemCounter : SceneComponent
{
    [Stored] ItemData.Reference item;

    ResourceIndicator indicator;

    protected override void WhenStarted()
    {
        indicator = SceneObject.Get<ResourceIndicator>();
        Player.OnLoadFinished += OnLoadFinished;
        PlayerItems.ItemsUpdatedEventGlobal += OnItemsUpdated;
        if (Player.Current != null && Player.Current.IsLoaded)
            OnLoadFinished(Player.Current, false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        PlayerItems.ItemsUpdatedEventGlobal -= OnItemsUpdated;
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        if (player.IsCurrent)
            indicator.Init(player.Items().ItemCount(item));
    }

    void OnItemsUpdated(Player player, int id, double count)
    {
        if (id != item.ID || !player.IsCurrent)
            return;
        indicator.SetValue(player.Items().ItemCount(item), true);
        if (count > 0 && IsActiveAndEnabled)
            indicator.FinalPulse();
    }
}
