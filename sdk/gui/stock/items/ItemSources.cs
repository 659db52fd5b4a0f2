namespace Vantor.SDK;

/// <summary>Lets cells and hints lead the player to where an item comes from. The game knows the way and subscribes to the event.</summary>
public static class ItemSources
{
    public static event Action<ItemData> OnShowRequested;

    /// <summary>Whether a hint may offer to get the item: not a unique one, and not while a lesson restricts the interface.</summary>
    public static bool CanGet(ItemData item) => !item.Settings.IsUnique && !GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI);

    /// <summary>Whether a hint may offer the way. What comes back by itself has no place at which the player could do something for it.</summary>
    public static bool CanShow(ItemData item) =>
        CanGet(item) && (ItemRegenerators.Current == null || ItemRegenerators.Current.GetDataForItem(item).Timer == 0);

    /// <summary>Closes the windows and shows the source in the next frame.</summary>
    public static void Show(ItemData item)
    {
        GUIManager.Instance.CloseAllWindows(false);
        if (item != null)
            Delay.Call(() => ShowNow(item));
    }

    /// <summary>Shows the source at once. The caller has closed the windows.</summary>
    public static void ShowNow(ItemData item) => OnShowRequested?.Invoke(item);

    internal static ButtonData CreateButton(ItemData item) => new() { text = "show".Localize(), action = () => Show(item) };
}
