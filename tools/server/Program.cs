namespace Cloverfold.Server;

static class Program
{
    const string Help = """
        ./serve [options]
          --port NUMBER       listen on this port of 127.0.0.1, 8999 if not given
          --data FOLDER       keep players, friends and saved copies there, in out/server if not given
          --logs MASK         ask games to upload their errors, and the SDK messages of these sources (2 is the network, 128 advertising)
          --ad-table FILE     serve this ad table instead of the game's own
        """;

    static int Main(string[] arguments)
    {
        var port = 8999;
        var folder = "out/server";
        int? logSources = null;
        var table = "content/ads/com.vantor.cloverfold.csv";
        for (var rest = arguments.AsSpan(); !rest.IsEmpty; rest = rest[2..])
        {
            switch (rest)
            {
                case ["--port", var text, ..] when ushort.TryParse(text, out var number): port = number; break;
                case ["--data", var path, ..]: folder = path; break;
                case ["--logs", var text, ..] when int.TryParse(text, out var mask): logSources = mask; break;
                case ["--ad-table", var file, ..] when File.Exists(file): table = file; break;
                default:
                    Console.Error.WriteLine(Help);
                    return 2;
            }
        }

        try
        {
            using var server = new StandInServer(port, folder)
            {
                ContentFolder = "content",
                LogSources = logSources,
                AdTable = File.ReadAllText(table),
                LoginPassword = Environment.GetEnvironmentVariable("CLOVERFOLD_LOGIN_PASSWORD") ?? "",
            };
            server.Received += (kind, text) => Console.WriteLine($"{DateTime.Now:HH:mm:ss} {kind}: {text}");
            Console.WriteLine($"Start the game with ./play --server {server.Address}\nCtrl+C ends the server.");
            server.WaitForShutdown();
            return 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Text.Json.JsonException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
