/*
 * Sets a mode switcher and a chip count from the casino's price and the player's items. Refresh
 * does both; it runs on enabling, after a load and when the amount of the casino's chip changes.
 * The events stay subscribed from creation to destruction, so a disabled indicator is refreshed
 * too.
 */
namespace Vantor.Game;

/// <summary>Shows how the next spin would be paid: mode 0 with chips, 1 with a video, 2 not at all.</summary>
public class RouletteIndicator : SceneComponent
{
    [Stored] EntityData casinoData;
    [Stored, Description("mode 0: the player can pay for a spin; 1: a video is ready; 2: neither")] ModeSwitcher modeSwitcher;
    [Stored, MayBeLeftOut, Description("how many chips the player has")] Text chips;

    EntityCasino casino;

    /// <summary>
    /// Looks the casino up until it is found and then keeps it; null while there are no player
    /// entities.
    /// </summary>
    public EntityCasino entityCasino => casino != null || PlayerEntities.Current == null ? casino : casino = PlayerEntities.Current.GetEntity(casinoData) as EntityCasino;

    protected override void WhenCreated()
    {
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        Player.OnLoadFinished += OnLoadFinished;
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDestroyed()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Player.OnLoadFinished -= OnLoadFinished;
    }

    void OnLoadFinished(Player player, bool isFirst) => Refresh();

    void OnItemsUpdate(int id, double count, SceneObject source)
    {
        // Reading the property fills the casino field, so it has to come before the field is used.
        if (entityCasino != null && id == casino.ChipId)
            Refresh();
    }

    void Refresh()
    {
        if (entityCasino == null)
            return;
        modeSwitcher.Mode = casino.CanPay ? 0 : AdsVantor.RewardVideoReady(casino.AdTag) ? 1 : 2;
        chips.text = PlayerItems.Current.ItemCount(casino.ChipId).ToStringShortened();
    }
}
