/*
 * Turns each Player.OnLevelUp into a call of InvokeTrigger, from OnInit until OnDeInit removes the
 * handler again.
 */
namespace Vantor.SDK;

/// <summary>Fires whenever the player's level rises.</summary>
public class PlayerLevelUpActionTrigger : ActionTrigger
{
    public string TriggerName = "On Player Level Up";

    protected override void OnInit() => Player.OnLevelUp += LevelUp;

    protected override void OnDeInit() => Player.OnLevelUp -= LevelUp;

    void LevelUp(Player player) => InvokeTrigger();
}
