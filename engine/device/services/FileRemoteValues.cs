using System.Text.Json;

namespace Vantor.Engine;

/// <summary>Takes the values from a file beside the saved game: one JSON object with a text for each key.</summary>
sealed class FileRemoteValues : IRemoteValues
{
    public event Action? Loaded;

    public IReadOnlyDictionary<string, string> Values { get; private set; } = new Dictionary<string, string>();

    static string FilePath => Path.Combine(AppFiles.DataFolder, "remote-values.json");

    public async void Refresh()
    {
        if (await AppFiles.ReadAsync(FilePath) is not { } bytes)
            return;
        try
        {
            Values = JsonSerializer.Deserialize<Dictionary<string, string>>(bytes) ?? [];
        }
        catch (JsonException e)
        {
            EngineLog.Warning($"{FilePath} is not a JSON object of texts: {e.Message}");
            return;
        }
        Loaded?.Invoke();
    }
}
