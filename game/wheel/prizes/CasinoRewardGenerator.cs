namespace Vantor.Game;

/// <summary>Decides which prizes stand on a wheel and on which one a spin ends, and saves them.</summary>
public abstract class CasinoRewardGenerator
{
    public EntityCasino EntityCasino => EntityCasino.First;

    /// <summary>Whether the wheel must stop on the prize of <see cref="DetermineReward"/>, even if it could spin freely.</summary>
    public virtual bool UsePresetReward => true;

    public abstract IEnumerable<ICasinoReward> GenerateRewards(int count);
    public abstract ICasinoReward DetermineReward(IEnumerable<ICasinoReward> prizes);

    /// <summary>Returns null for a prize of another kind.</summary>
    public abstract JsonObject Serialize(ICasinoReward reward);

    public abstract ICasinoReward Deserialize(JsonObject data);
    public abstract IEnumerable<ICasinoReward> Deserialize(JsonArray data);
}
