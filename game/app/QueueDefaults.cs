namespace Vantor.Game;

/// <summary>What queued windows and actions wait for, if they do not say it themselves: that the player is free.</summary>
static class QueueDefaults
{
    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init() => Delay.Condition.Defaults.AddRange([new QueueConditionEvent(), new QueueConditionWindows(), new QueueConditionRestrictions(), new QueueConditionMap()]);
}
