using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Cloverfold.Server;

/// <summary>Promotes two made-up games: their configuration, their pictures, and a store page for each.</summary>
sealed partial class PromotionEndpoints : IEndpoints
{
    const string Landscape = "0", Icon = "1";

    static readonly Game[] games =
    [
        new(1, "Pretzel Digs", "com.vantor.pretzeldigs", 60, "digs-icon", ["digs-meadow", "digs-dusk"]),
        new(2, "The Maybe Sets Sail", "com.vantor.maybesetssail", 40, "sail-icon", ["sail-river", "sail-dawn"]),
    ];

    public void Map(IEndpointRouteBuilder routes, StandInServer server)
    {
        routes.MapGet("/content/{platform}/{application}/art3.json", () => new
        {
            data = games.Where(_ => server.ContentFolder != null).Select(game => new
            {
                game_id = game.Id, game.Bundle, store_link = $"{server.Address}store/{game.Id}", game.Name, game.Percent,
                files = game.Banners.Prepend(game.Icon).Select(code => new
                {
                    filecode = code, active = 1, percent = 100, type = code == game.Icon ? Icon : Landscape, url = $"{server.Address}promotions/{code}",
                }),
            }),
        });
        routes.MapGet("/promotions/{code}", (string code) =>
            server.ContentFolder is { } content && Draw(code, content) is { } picture ? Results.Bytes(picture, "image/jpeg") : Results.NotFound());

        routes.MapGet("/store/installed", () => server.PostOffice.Read(ledger => string.Join('\n', ledger.Installed)));
        foreach (var game in games)
        {
            routes.MapGet($"/store/{game.Id}", () => Page(game, server.PostOffice.Read(ledger => ledger.Installed.Contains(game.Bundle))));
            routes.MapPost($"/store/{game.Id}", () =>
            {
                server.PostOffice.Change(ledger => ledger.Installed.Add(game.Bundle));
                return Page(game, true);
            });
        }
    }

    static IResult Page(Game game, bool isInstalled) => Results.Content($"""
        <!doctype html><meta charset="utf-8"><title>{game.Name}</title>
        <body style="font: 20px sans-serif; text-align: center; background: #FFF6DF; color: #4A2508">
        <h1>{game.Name}</h1>
        <img src="/promotions/{game.Banners[0]}" alt="" width="640" style="border-radius: 16px">
        <p>This game does not exist. The page is only for trying things.</p>
        {(isInstalled ? "<p><b>Installed. Go back to your valley.</b></p>" : """<form method="post"><button style="font: inherit; padding: 12px 24px">Pretend to install</button></form>""")}
        """, "text/html");

    /// <summary>Draws one of the SVG files beside this class, whose images are pictures of the game's content. Null when there is no such file.</summary>
    static byte[]? Draw(string code, string contentFolder)
    {
        using var resource = typeof(PromotionEndpoints).Assembly.GetManifestResourceStream(code + ".svg");
        if (resource == null)
            return null;
        var text = ContentPicture().Replace(new StreamReader(resource).ReadToEnd(), name =>
            "data:image/webp;base64," + Convert.ToBase64String(File.ReadAllBytes(Path.Combine(contentFolder, name.Value))));
        using var svg = SKSvg.CreateFromSvg(text);
        using var image = SKImage.FromPicture(svg.Picture, svg.Picture!.CullRect.Size.ToSizeI());
        using var pixels = image.ToRasterImage();
        using var file = pixels.Encode(SKEncodedImageFormat.Jpeg, 92);
        return file.ToArray();
    }

    [GeneratedRegex(@"[\w/-]+\.webp")]
    private static partial Regex ContentPicture();

    sealed record Game(int Id, string Name, string Bundle, int Percent, string Icon, string[] Banners);
}
