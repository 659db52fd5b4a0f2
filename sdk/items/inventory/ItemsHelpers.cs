/*
 * Lets callers write player.Items() by forwarding to PlayerItems.Get.
 */
namespace Vantor.SDK;

public static class ItemsHelpers
{
    /// <summary>The player's inventory.</summary>
    public static PlayerItems Items(this Player _player) => PlayerItems.Get(_player);
}
