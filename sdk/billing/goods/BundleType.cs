namespace Vantor.SDK;

public enum BundleType
{
    Single = 0,

    /// <summary>Active for its time after each purchase.</summary>
    Timer = 1,

    /// <summary>Like <see cref="Timer"/>, and the store calls it a subscription.</summary>
    WebSyncTimer = 2,

    Permanent = 3,

    /// <summary>Like <see cref="Permanent"/>, and the store sells it only once.</summary>
    WebSyncPermanent = 4,

    /// <summary>Its end is set from outside, for example by a season.</summary>
    Slave = 5,
}
