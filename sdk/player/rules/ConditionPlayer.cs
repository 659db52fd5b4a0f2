namespace Vantor.SDK;

/// <summary>
/// The base of conditions about the current player. They are false while no profile is loaded. A subclass subscribes in <see cref="OnLoaded"/>, sets
/// IsTrue whenever the value changes, and unsubscribes in <see cref="OnUnloaded"/>.
/// </summary>
public abstract class ConditionPlayer : Condition
{
    protected override void OnInit()
    {
        Player.OnLoaded += PlayerLoad;
        Player.OnUnload += PlayerUnload;
        if (Player.Current != null && Player.Current.LoadingPhase >= Player.LoadPhase.Load)
            OnLoaded(Player.Current);
    }

    protected override void OnDeInit()
    {
        Player.OnLoaded -= PlayerLoad;
        Player.OnUnload -= PlayerUnload;
        OnUnloaded(Player.Current);
    }

    protected abstract void OnLoaded(Player player);

    /// <summary>
    /// Called when the profile is unloaded or the condition is no longer needed, even if no profile was loaded.
    /// </summary>
    protected abstract void OnUnloaded(Player player);

    void PlayerLoad(Player player, bool firstLoad)
    {
        if (player.IsCurrent)
            OnLoaded(player);
    }

    void PlayerUnload(Player player)
    {
        if (!player.IsCurrent)
            return;
        OnUnloaded(player);
        IsTrue = false;
    }
}
