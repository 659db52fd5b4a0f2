namespace Vantor.Game;

/// <summary>A wheel as its window sees it. The barb is the pointer under which the sectors pass.</summary>
public interface IBarbViewController
{
    event Action OnStart;
    event Action<ICasinoReward> OnFinish;

    /// <summary>Another sector has come under the pointer.</summary>
    event Action<ICasinoReward> OnChangeReward;

    void Run();
    void SetRewards(IEnumerable<ICasinoReward> prizes);

    /// <summary>The prize under the pointer.</summary>
    ICasinoReward GetReward();

    /// <summary>Turns a sector under the pointer. A negative index counts from the end.</summary>
    void SetPosition(int sector);

    int GetPrizesCount();

    /// <summary>Tells the wheel which casino decides where it stops.</summary>
    void UsePresetReward(EntityCasino casino);
}
