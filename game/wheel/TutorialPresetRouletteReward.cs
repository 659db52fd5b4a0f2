namespace Vantor.Game;

/// <summary>Makes the next spin of the wheel end on a certain prize. The casino must have weighted prizes.</summary>
public class TutorialPresetRouletteReward : TutorialCondition
{
    [Description("its position among the casino's prizes; -1 removes the preset")] public int rewardIndex = -1;
    [Description("names the stage in logs")] public string dropReward;

    protected override string Autoname() => "PresetReward: " + (string.IsNullOrEmpty(dropReward) ? "None" : dropReward);

    protected override void Begin()
    {
        if (EntityCasino.First is { casinoRewardGenerator: CasinoWeightedRewardGenerator generator } casino)
            casino.PresetReward = rewardIndex >= 0 && rewardIndex < generator.WeightedRewards.Count ? generator.WeightedRewards[rewardIndex] : null;
        Complete();
    }
}
