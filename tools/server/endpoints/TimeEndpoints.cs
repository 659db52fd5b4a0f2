using System.Security.Cryptography;

namespace Cloverfold.Server;

/// <summary>Answers a signed form with the server's time. Its passport has the path "time" and the name "now".</summary>
sealed class TimeEndpoints : IEndpoints
{
    public void Map(IEndpointRouteBuilder routes, StandInServer server) =>
        routes.MapPost("/api/time/{version:int}/now", (IFormCollection form) =>
        {
            var signed = Encoding.UTF8.GetBytes($"{form["mode"]}{form["data"]}{server.FormSalt}");
            if (form["code"] != Convert.ToHexStringLower(MD5.HashData(signed)))
                return Results.Json(new { error = "wrong signature" });
            string[] time = [DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss")];
            return Results.Json(new { data = new { gl_data = new { server_time = time }, vsign = 2 } });
        }).DisableAntiforgery();
}
