namespace Cloverfold.Tests;

/// <summary>The data folders of the robot's games in out/story. Each has a file with the time at which it was left.</summary>
static class Profiles
{
    const string TimeFile = "time.txt";

    public static string Folder(string name) => Path.Combine("out/story", name);

    /// <summary>Starts the game of a data folder at the time at which it was left. An even seed plays in Russian.</summary>
    public static Robot Play(string folder, int seed)
    {
        var timeFile = Path.Combine(folder, TimeFile);
        EngineLog.Echo = false;
        EngineLog.OpenFile(Path.Combine(folder, "log.txt"));
        Start(folder, withGameContent: true);
        var robot = Robot.Begin(seed, File.Exists(timeFile) ? DateTime.Parse(File.ReadAllText(timeFile), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind) : null);
        Language.SwitchLanguage(seed % 2 == 0 ? LanguageCode.RU : LanguageCode.EN);
        Player.OnSaved += _ => File.WriteAllText(timeFile, FrameTime.UtcNow.ToString("O"));
        return robot;
    }

    /// <summary>Saves the running game and copies it into a folder, which is returned.</summary>
    public static string Keep(string name)
    {
        Player.Current.TrySave(false);
        Copy(AppFiles.DataFolder, Folder(name));
        return Folder(name);
    }

    /// <summary>Replaces a folder by a copy of another, or by an empty one when the source is null.</summary>
    public static void Copy(string source, string target)
    {
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        foreach (var file in source == null ? [] : Directory.GetFiles(source))
            File.Copy(file, Path.Combine(target, Path.GetFileName(file)));
        foreach (var folder in source == null ? [] : Directory.GetDirectories(source))
            Copy(folder, Path.Combine(target, Path.GetFileName(folder)));
    }
}
