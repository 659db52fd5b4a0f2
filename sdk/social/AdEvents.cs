namespace Vantor.SDK.Social;

/// <summary>Reports to the statistics how a game with a server profile was loaded.</summary>
static class AdEvents
{
    [AtStart(StartPhase.AfterFirstScene)]
    static void SubscribeEvents()
    {
        PlayerNetwork.OnGameLoadAuto += static network => Report(network, StatEvent.GAME_LOAD_AUTO);
        PlayerNetwork.OnGameLoadManual += static network => Report(network, StatEvent.GAME_LOAD_MANUAL);
    }

    static void Report(PlayerNetwork network, string name)
    {
        if (network.Player.IsCurrent)
            Statistics.SetEvent(name);
    }
}
