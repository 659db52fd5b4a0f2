namespace Vantor.Game;

/// <summary>All that deliveries know of seasons. The season manager sets <see cref="IsOpened"/> and calls <see cref="NotifyChanged"/>.</summary>
public static class DeliverySeasons
{
    /// <summary>Tells whether a season is running. It is null until the seasons are known.</summary>
    public static Func<string, bool> IsOpened { get; set; }

    internal static event Action<string> OnChanged;

    /// <summary>Call this with the name of a season that has opened or closed, and with null when the seasons have just become known.</summary>
    public static void NotifyChanged(string seasonName) => OnChanged?.Invoke(seasonName);
}
