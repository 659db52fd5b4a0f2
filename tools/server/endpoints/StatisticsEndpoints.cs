using System.Text.Json;

namespace Cloverfold.Server;

/// <summary>Takes batches of events.</summary>
sealed class StatisticsEndpoints : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server) =>
        routes.MapPost("/content/{platform}/{application}/stat.php", (IFormCollection form) =>
        {
            try
            {
                foreach (var texts in JsonSerializer.Deserialize<string[][]>(form["events"].ToString()) ?? [])
                    server.Report("event", $"{string.Join(' ', texts ?? [])} (level {form["lev"]})");
                return Results.Ok();
            }
            catch (JsonException)
            {
                return Results.BadRequest();
            }
        }).DisableAntiforgery();
}
