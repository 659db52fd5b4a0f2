namespace Vantor.SDK;

/// <summary>Starts the online services. The game also runs without them.</summary>
static class EngineServicesInitializer
{
    public const string ProductionEnvironment = "production", DevelopmentEnvironment = "development";

    [AtStart(StartPhase.AfterFirstScene)]
    static async void Init()
    {
        try
        {
            await Services.Start(ProductionEnvironment);
        }
        catch (Exception e)
        {
            EngineLog.Error(e.Message);
        }
    }
}
