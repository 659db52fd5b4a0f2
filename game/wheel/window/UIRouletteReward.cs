namespace Vantor.Game;

/// <summary>Brings the counters up to date when the player takes a prize of the wheel.</summary>
public class UIRouletteReward : SceneComponent
{
    protected override void WhenCreated() => UIRoulette.OnTakeReward += RefreshCounters;

    protected override void WhenDestroyed() => UIRoulette.OnTakeReward -= RefreshCounters;

    static void RefreshCounters(ICasinoReward reward)
    {
        if (DropAnimator.Instance != null)
            DropAnimator.Instance.RefreshIndicators(Player.Current, false);
    }
}
