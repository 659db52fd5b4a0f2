namespace Cloverfold.Server;

/// <summary>The page that the game opens when the player wants to rate it.</summary>
sealed class StorePageEndpoints : IEndpoints
{
    const string Page = """
        <!doctype html><meta charset="utf-8"><title>Cloverfold</title>
        <body style="font-family: sans-serif; text-align: center; background: #FFF3C8; color: #4A2508">
        <h1>Cloverfold</h1><p style="font-size: 3em">★★★★★</p>
        <p>This page stands in for the game's page in a store. It is for trying things, and keeps no rating.</p>
        """;

    public void Map(IEndpointRouteBuilder routes, StandInServer server) => routes.MapGet("/rate", () => Results.Content(Page, "text/html"));
}
