namespace Cloverfold.Server;

/// <summary>Tells a game whether to upload its log, and takes the records.</summary>
sealed class LogEndpoints : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        routes.MapPost("/syslog/index5.php", () => server.LogSources is { } mask ? $"{server.Address}syslog/upload\n{mask}" : "");
        routes.MapPost("/syslog/upload", (IFormCollection form) =>
        {
            server.Report("log", form["data"].ToString());
            return server.LogSources == null ? "Stop" : "Ok";
        }).DisableAntiforgery();
    }
}
