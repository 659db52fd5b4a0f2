namespace Vantor.SDK;

/// <summary>The base of a saved component, with its instance for each player: <c>class PlayerItems : PlayerStored&lt;PlayerItems&gt;</c>.</summary>
public abstract class PlayerStored<T> : PlayerStoredBase where T : PlayerStored<T>
{
    static readonly Dictionary<Player, T> cachedLinks = [];
    static Player lastCheckedActive;
    static T current, active;

    /// <summary>The instance of the current player.</summary>
    public static T Current => current != null ? current : current = Get(Player.Current);

    /// <summary>The instance of the player whose profile is shown.</summary>
    public static T Active
    {
        get
        {
            if (active == null || lastCheckedActive != Player.Active)
            {
                lastCheckedActive = Player.Active;
                active = Get(lastCheckedActive);
            }
            return active;
        }
    }

    /// <summary>Returns null when the player is null or has no such component.</summary>
    public static T Get(Player owner)
    {
        if (owner == null)
            return null;
        if (!cachedLinks.TryGetValue(owner, out var component) || component == null)
            cachedLinks[owner] = component = owner.GetComponent<T>();
        return component;
    }

    protected override void WhenDestroyed()
    {
        // This also applies to a player that has been destroyed.
        if (!ReferenceEquals(Player, null))
            cachedLinks.Remove(Player);
    }
}
