namespace Vantor.Game;

public partial class EntityDelivery
{
    DeliverySeasonData currentSeasonData;

    /// <summary>The season's changes in force, or null. When the targets change with it, the open orders ask for other goods.</summary>
    public DeliverySeasonData CurrentSeasonData
    {
        get => currentSeasonData;
        set
        {
            if (value == currentSeasonData)
                return;
            var changesTargets = currentSeasonData is { OverrideDeliveryTargets: true } || value is { OverrideDeliveryTargets: true };
            currentSeasonData = value;
            if (changesTargets)
                RegenerateRequests();
        }
    }

    public DeliverySeasonData GetActualSeasonData() =>
        SeasonManager.AreKnown ? Array.Find(seasonData, static season => SeasonManager.Active.IsOpened(season.SeasonName)) : null;

    /// <summary>Gives the orders new goods and rewards from the present targets. Premade orders and those that are handed in stay.</summary>
    public void RegenerateRequests()
    {
        for (var i = Requests.Length - 1; i >= 0; i--)
        {
            var request = Requests[i] ??= new QuestInfo();
            if (request is PremadeQuest || IsHandedIn(request))
                continue;
            var generated = (this.TargetOf(request) ?? DeliveryTargets[^1]).Generator.GenerateUnlike(RequestsToAvoid, false, numCycles);
            (request.Tasks, request.Rewards) = (generated.Tasks, generated.Rewards);
            request.State = request.State;
        }
        CallOnGenerateTasks();
    }

    void OnSeasonsInitialized() => CurrentSeasonData = GetActualSeasonData();

    void OnSeasonChanged(Season season)
    {
        if (SeasonManager.AreKnown && (currentSeasonData == null || currentSeasonData.SeasonName == season.Name))
            CurrentSeasonData = GetActualSeasonData();
    }
}
