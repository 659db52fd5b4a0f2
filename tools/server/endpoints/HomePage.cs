namespace Cloverfold.Server;

/// <summary>Tells a visitor with a browser what this server is.</summary>
sealed class HomePage : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server) => routes.MapGet("/", () =>
        "This is Cloverfold's stand-in server. It is only for tests and for trying things, and protects nothing.\n"
        + $"Start the game with ./play --server {server.Address}\n");
}
