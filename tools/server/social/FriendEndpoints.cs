namespace Cloverfold.Server;

/// <summary>Friendships and gifts. The neighbours accept every request, and each player's first friend sends a clover a day.</summary>
sealed class FriendEndpoints : IEndpoints
{
    const string OneClover = """{"item":5,"count":1}""";

    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        var (api, office) = (server.SecureApi(routes), server.PostOffice);
        api.MapGet("/friends/list/{game}/{profileId}", (uint profileId) => office.Read(ledger => new { profileId, profiles = ListFriends(ledger, profileId) }));
        api.MapPost("/friends/make", (Request request) => office.Change(ledger => Results.Json(Ask(ledger, request) ?? (object)new { id = 0 })));
        api.MapPost("/friends/state", (Request request) => office.Change(ledger => Status(Accept(ledger, request))));
        api.MapPost("/friends/del", (Request request) => office.Change(ledger =>
            Status(ledger.Between(request.ProfileIdA, request.ProfileIdB) is { } pal && ledger.Friendships.Remove(pal))));

        api.MapGet("/gifts/list/{game}/{profileId}", (uint profileId) => office.Change(ledger =>
        {
            SendDailyGift(ledger, profileId, server.Today());
            return new { profileId, gifts = ledger.Gifts.FindAll(gift => gift.ReceiverProfileId == profileId) };
        }));
        api.MapPost("/gifts/make", (Ledger.Gift gift) => office.Change(ledger =>
            ledger.Between(gift.SenderProfileId, gift.ReceiverProfileId) is { State: Ledger.Active }
                ? Results.Json(ledger.AddGift(gift.SenderProfileId, gift.ReceiverProfileId, gift.Data))
                : Results.BadRequest()));
        api.MapPost("/gifts/use", (Ledger.Gift used) => office.Change(ledger =>
            Status(ledger.Gifts.RemoveAll(gift => gift.Id == used.Id && gift.ReceiverProfileId == used.ReceiverProfileId) > 0)));
    }

    static object Status(bool isDone) => new { status = isDone ? 1 : 0, message = isDone ? "done" : "refused" };

    /// <summary>All players with whom there is a friendship, and as suggestions the neighbours with whom there is none.</summary>
    static List<object> ListFriends(Ledger ledger, uint player)
    {
        var profiles = new List<object>();
        foreach (var account in ledger.Accounts)
        {
            if (ledger.Between(player, account.Id) is { } pal)
                profiles.Add(ledger.Describe(account, pal));
            else if (account.IsNeighbour)
                profiles.Add(ledger.Describe(account, new(0, account.Id, player, 0, PostOffice.GameId, null) { State = Ledger.Suggested }));
        }
        return profiles;
    }

    static Ledger.Friendship? Ask(Ledger ledger, Request request)
    {
        if (request.ProfileIdA == request.ProfileIdB || ledger.Find(request.ProfileIdB) == null || ledger.Find(request.ProfileIdA) is not { } asked)
            return null;
        // Two players who ask each other are friends.
        Accept(ledger, request);
        return ledger.Between(asked.Id, request.ProfileIdB) ?? ledger.AddFriendship(request.ProfileIdB, asked.Id, asked.IsNeighbour ? Ledger.Active : Ledger.Asked);
    }

    /// <summary>Only the player who was asked can accept.</summary>
    static bool Accept(Ledger ledger, Request request)
    {
        if (ledger.Between(request.ProfileIdA, request.ProfileIdB) is not { } pal || pal.ProfileInit == request.ProfileIdB)
            return false;
        pal.State = Ledger.Active;
        return true;
    }

    static void SendDailyGift(Ledger ledger, uint player, DateOnly today)
    {
        var first = ledger.Friendships.Find(pal => pal.State == Ledger.Active && (pal.ProfileIdA == player || pal.ProfileIdB == player));
        if (first == null || ledger.Find(player) is not { } account || account.LastDailyGift >= today)
            return;
        account.LastDailyGift = today;
        ledger.AddGift(first.ProfileIdA == player ? first.ProfileIdB : first.ProfileIdA, player, OneClover);
    }

    /// <summary>A is the friend, and B the player who sends the request.</summary>
    sealed record Request(uint ProfileIdA, uint ProfileIdB);
}
