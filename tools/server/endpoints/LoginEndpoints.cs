namespace Cloverfold.Server;

/// <summary>The login of the shared account, and a path that tells whether a token is good.</summary>
sealed class LoginEndpoints : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        routes.MapPost("/api/auth/login", (Login login) =>
        {
            var isKnown = login.Username == "simple" && login.Password == server.LoginPassword;
            server.Report("login", isKnown ? "accepted" : "refused");
            return isKnown ? Results.Json(new { token = server.Token }) : Results.Unauthorized();
        });
        server.SecureApi(routes).Map("/ping", () => new { status = 200, message = "pong" });
    }

    sealed record Login(string? Username, string? Password);
}
