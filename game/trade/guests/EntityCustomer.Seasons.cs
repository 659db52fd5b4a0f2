namespace Vantor.Game;

// Which generator and which cooldowns apply in the open seasons.
public partial class EntityCustomer
{
    public CustomerData GetActualCustomerData() => Array.Find(customerData, static entry => IsOpen(entry.seasonName)) ?? customerData.First();

    /// <summary>Chooses the entry again, and replaces a generated order by one of its generator.</summary>
    public void ResetCustomerData()
    {
        currentData = null;
        if (Quest is not (null or PremadeQuest))
            RenewQuest();
    }

    public void OnSeasonManagerInitialized()
    {
        var season = CurrentData?.seasonName;
        if (string.IsNullOrWhiteSpace(season) ? GetActualCustomerData() != CurrentData : !IsOpen(season))
            ResetCustomerData();
    }

    public void OnSeasonOpened(Season _season)
    {
        if (_season.Name != CurrentData?.seasonName)
            ResetCustomerData();
    }

    public void OnSeasonClosed(Season _season)
    {
        if (_season.Name == CurrentData?.seasonName)
            ResetCustomerData();
    }

    static bool IsOpen(string season) => !string.IsNullOrEmpty(season) && SeasonManager.Active.IsOpened(season);

    public class CustomerData
    {
        [Description("the season in which it applies; empty for none")]
        public string seasonName = "";

        [Id(typeof(TaskDatabase))]
        public int generatorId = -1;

        [Description("the seconds away after a served and after a refused order; L is the player's level")]
        public Expression cooldown = new("2400"), cooldownOnCanceled = new("1600");

        [Description("while this effect is active, a served order pays twice")]
        public EffectData doubleRewardBonus;

        TaskData generatorData;

        public string SeasonName => seasonName;
        public TaskData Generator => generatorData != null ? generatorData : generatorData = TaskDatabase.Get(generatorId);
        public int Cooldown => CustomerSpawner.ForLevel(cooldown);
        public int CooldownOnCanceled => CustomerSpawner.ForLevel(cooldownOnCanceled);
    }
}
