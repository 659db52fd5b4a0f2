namespace Vantor.Game;

/// <summary>The prizes of a wheel with their odds.</summary>
public class WeightedRewardList : WeightedList<CasinoWeightedReward>;
