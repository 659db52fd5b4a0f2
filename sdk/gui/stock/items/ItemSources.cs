namespace Vantor.SDK;

/// <summary>Lets cells and hints lead the player to where an item comes from. The game knows the way and subscribes to the event.</summary>
public static class ItemSources
{
    public static event Action<ItemData> OnShowRequested;

    /// <summary>Whether a hint may offer the way: not for unique items, and not while a lesson restricts the interface.</summary>
    public static bool CanShow(ItemData item) => !item.Settings.IsUnique && !GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI);

    /// <summary>Closes the windows and shows the source in the next frame.</summary>
    public static void Show(ItemData item)
    {
        GUIManager.Instance.CloseAllWindows(false);
        if (item != null)
            Delay.Call(() => OnShowRequested?.Invoke(item));
    }

    internal static ButtonData CreateButton(ItemData item) => new() { text = "show".Localize(), action = () => Show(item) };
}
