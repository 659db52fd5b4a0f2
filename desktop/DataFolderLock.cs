using Raylib_cs;

namespace Cloverfold;

/// <summary>Keeps a second game away from the data folder, where it would overwrite what the first one saves.</summary>
static class DataFolderLock
{
    const string Notice = "Cloverfold is already running.";
    const double NoticeSeconds = 3;

    // The system releases the lock when the program ends, however it ends.
    static FileStream held;

    /// <summary>Returns false when another game uses the folder.</summary>
    public static bool TryTake()
    {
        var path = Path.Combine(AppFiles.DataFolder, "running.lock");
        try
        {
            Directory.CreateDirectory(AppFiles.DataFolder);
            held = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A folder that cannot be written is no reason to refuse the game; the player is told when a save fails.
            return e is UnauthorizedAccessException || !File.Exists(path);
        }
        return true;
    }

    /// <summary>Says why this game ends: in the terminal, and in a small window for a player who has none.</summary>
    public static void TellPlayer()
    {
        Console.Error.WriteLine($"{Notice} Close it first, or use another folder than {AppFiles.DataFolder} with --data.");
        if (!ButtonWatch.HasDisplay())
            return;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.InitWindow(400, 100, App.ProductName);
        Raylib.SetTargetFPS(10);
        while (Raylib.IsWindowReady() && !Raylib.WindowShouldClose() && Raylib.GetTime() < NoticeSeconds)
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Raylib_cs.Color.Beige);
            Raylib.DrawText(Notice, (400 - Raylib.MeasureText(Notice, 20)) / 2, 40, 20, Raylib_cs.Color.DarkBrown);
            Raylib.EndDrawing();
        }
        Raylib.CloseWindow();
    }
}
