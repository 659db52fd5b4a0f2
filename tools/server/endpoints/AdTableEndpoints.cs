namespace Cloverfold.Server;

/// <summary>Tells a game where the ad table lies, and serves it.</summary>
sealed class AdTableEndpoints : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        routes.MapPost("/ads2/", () => server.Address + "ads2/table.csv\n");
        routes.MapGet("/ads2/table.csv", () =>
        {
            server.Report("ad table", "served");
            return server.AdTable;
        });
    }
}
