using System.Security.Cryptography;

namespace Cloverfold.Server;

/// <summary>Registers players, logs them in, and serves the portraits that they choose from.</summary>
sealed class ProfileEndpoints : IEndpoints
{
    const uint FirstPlayer = 1001;
    const int LongestName = 24;

    // A portrait's name is its position here.
    static readonly string[] portraits = ["pretzel", "marta", "otto", "anselm", "adele", "nela", "pim", "selma", "gorm", "casimir", "joris", "rafael"];

    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        var api = server.SecureApi(routes);
        api.MapPost("/user/reg", (SignIn request) => server.PostOffice.Change(ledger =>
        {
            var account = Register(ledger, request);
            server.Report("sign-in", $"player {account.Id}");
            return Results.Json(ledger.Describe(account));
        }));
        api.MapPost("/user/login", (SignIn request) => server.PostOffice.Read(ledger =>
            ledger.Find(request.ProfileId) is { IsNeighbour: false } account ? Results.Json(ledger.Describe(account)) : Results.NotFound()));
        api.MapPost("/user/update", (Update request) => server.PostOffice.Change(ledger =>
        {
            if (ledger.Find(request.ProfileId) is not { IsNeighbour: false } account)
                return Results.NotFound();
            (account.Name, account.Avatar, account.UpdateDate) = (Shorten(request.Name), Shorten(request.Avatar), PostOffice.Now);
            return Results.Json(ledger.Describe(account));
        }));
        api.MapGet("/ware/avatars", () => new
        {
            url = server.Address + "avatars/{0}",
            avatars = Enumerable.Range(0, server.ContentFolder == null ? 0 : portraits.Length).Select(number => $"{number}"),
        });
        routes.MapGet("/avatars/{number:int}", (int number) => server.ContentFolder is { } content && portraits.ElementAtOrDefault(number) is { } person
            ? Results.Bytes(File.ReadAllBytes(Path.Combine(content, "portraits", person + ".webp")), "image/webp")
            : Results.NotFound());
    }

    static Ledger.Account Register(Ledger ledger, SignIn request)
    {
        var signIn = string.IsNullOrEmpty(request.UserCode) ? ""
            : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{request.SocialNetworkCode} {request.UserCode}")));
        if (signIn != "" && ledger.Accounts.Find(known => known.SignIn == signIn) is { } found)
            return found;
        var account = new Ledger.Account { Id = Math.Max(FirstPlayer, ledger.Accounts[^1].Id + 1), SignIn = signIn };
        ledger.Accounts.Add(account);
        // One of the neighbours asks every newcomer.
        ledger.AddFriendship(ledger.Accounts[0].Id, account.Id, Ledger.Asked);
        return account;
    }

    static string Shorten(string? text) => text == null ? "" : text[..Math.Min(text.Length, LongestName)];

    sealed record SignIn(uint ProfileId, string? UserCode, string? SocialNetworkCode);

    sealed record Update(uint ProfileId, string? Name, string? Avatar);
}
