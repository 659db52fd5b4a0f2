namespace Vantor.SDK;

/// <summary>True once the player has had a number of sessions. It is evaluated when the profile is loaded.</summary>
public class ConditionSession : ConditionPlayer
{
    [Stored, Description("the session from which the condition is true; the first is 1")]
    int minSession;

    protected override void OnLoaded(Player player) => IsTrue = player.sessionNumber >= minSession;

    protected override void OnUnloaded(Player player) { }
}
