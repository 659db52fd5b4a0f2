namespace Vantor.SDK;

/// <summary>The base of a saved component, with its instance for each player: <c>class PlayerItems : PlayerStored&lt;PlayerItems&gt;</c>.</summary>
public abstract class PlayerStored<T> : PlayerStoredBase where T : PlayerStored<T>
{
    static readonly Dictionary<Player, T> cachedLinks = [];
    static Player lastCheckedActive;
    static T current, active;

    /// <summary>That of the player whose game this is.</summary>
    public static T Current => current != null ? current : current = Get(Player.Current);

    /// <summary>That of the player whose profile is shown.</summary>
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

    /// <summary>Null when the player has none, or is none.</summary>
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
        // Also for a player that is destroyed itself.
        if (!ReferenceEquals(Player, null))
            cachedLinks.Remove(Player);
    }
}
