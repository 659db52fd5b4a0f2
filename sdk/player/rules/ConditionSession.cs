using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>True once the player has come to play a number of times. Looked at when the profile is loaded.</summary>
public class ConditionSession : ConditionPlayer
{
    [Stored, Description("the session from which the condition is true; the first is 1")]
    int minSession;

    protected override void OnLoaded(Player player) => IsTrue = player.sessionNumber >= minSession;

    protected override void OnUnloaded(Player player) { }
}
