namespace Vantor.SDK;

/// <summary>Gets the ad table: from the server, else from the cached last download, else from the copy that ships with the game.</summary>
public static class AdTagLoader
{
    // No real table comes near this length, and parsing a much longer text would hold up a frame.
    const int MaxTableLength = 200_000;

    public static string FileName => "ads/" + CurrentBundle.identifier;

    /// <summary>Returns the rows, or null when there is no table anywhere. Only with <paramref name="reLoad"/> is the server asked.</summary>
    public static async Task<List<AdTag>> GetTags(bool reLoad)
    {
        if (reLoad && NetworkConfig.AdsServerUrl.Length > 0 && await Download() is { } downloaded)
            return downloaded;
        // A damaged cache file must not hide the shipped copy.
        return ParseTable(await LoadTextFileAsync(FileName)) ?? ParseTable(await LoadShippedCopy(FileName));
    }

    /// <summary>Returns the cached text, else the shipped one, else null.</summary>
    public static async Task<string> LoadTextFileAsync(string fileName)
    {
        try
        {
            if (await AppFiles.ReadAsync(GetCacheFilePath(fileName)) is { } bytes)
                return Encoding.UTF8.GetString(bytes);
        }
        catch (Exception e)
        {
            EngineLog.Error("[TextFileLoader] Ошибка чтения из кеша: " + e.Message);
        }
        return await LoadShippedCopy(fileName);
    }

    public static async Task<bool> SaveTextFileToCacheAsync(string fileName, string content)
    {
        if (string.IsNullOrEmpty(content))
        {
            EngineLog.Warning("[TextFileLoader] Попытка сохранить пустой контент.");
            return false;
        }
        return await Succeeds(AppFiles.WriteAsync(GetCacheFilePath(fileName), Encoding.UTF8.GetBytes(content)), "[TextFileLoader] Ошибка сохранения в кеш: ");
    }

    public static async Task<bool> DeleteCachedFileAsync(string fileName)
    {
        var path = GetCacheFilePath(fileName);
        return File.Exists(path) && await Succeeds(Task.Run(() => File.Delete(path)), "Ошибка при удалении файла: ");
    }

    public static string GetCacheFilePath(string fileName) => Path.Combine(AppFiles.DataFolder, "CachedTextFiles", fileName + ".txt");

    static async Task<List<AdTag>> Download()
    {
        var setupAddress = NetworkConfig.AdsServerUrl.TrimEnd('/') + "/ads2/";
        var answer = IsWebAddress(setupAddress, out _) ? await NetworkManager.SimplePostRequest(setupAddress, null, DeviceReport().ToJson()) : "";
        if (!IsTableAddress(answer.TrimEnd()))
        {
            EngineLog.Error("Cant load ADS Setup. Server answer: " + answer[..Math.Min(answer.Length, 300)]);
            return null;
        }
        var address = answer.Trim();
        var text = await NetworkManager.Request(address);
        // A download without a single row is not a table, and must not replace a good one.
        var rows = ParseTable(text);
        if (rows != null)
            await SaveTextFileToCacheAsync(FileName, text);
        EngineLog.Write("Ads Updated from " + address);
        return rows;
    }

    /// <summary>The table must come over a secure connection, unless both it and the setup server are on this machine.</summary>
    static bool IsTableAddress(string text) =>
        IsWebAddress(text, out var address)
        && (text.StartsWith("https", StringComparison.Ordinal) || (address.IsLoopback && new Uri(NetworkConfig.AdsServerUrl).IsLoopback));

    static bool IsWebAddress(string text, out Uri address)
    {
        address = null;
        return text.Length <= 2048 && Uri.TryCreate(text, UriKind.Absolute, out address) && address.Scheme is "http" or "https";
    }

    static List<AdTag> ParseTable(string text) =>
        text is { Length: <= MaxTableLength } && AdTagCsvParser.ParseCsv(text) is { Count: > 0 } rows ? rows : null;

    static async Task<string> LoadShippedCopy(string fileName)
    {
        await Task.Yield();
        var asset = AssetStore.Load<TextAsset>(fileName);
        if (asset != null)
            return asset.Text;
        EngineLog.Warning("[TextFileLoader] Файл не найден ни в кеше, ни в Resources: " + fileName);
        return null;
    }

    static async Task<bool> Succeeds(Task work, string errorPrefix)
    {
        try
        {
            await work;
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Error(errorPrefix + e.Message);
            return false;
        }
    }

    static JsonObject DeviceReport() => new()
    {
        ["bn"] = CurrentBundle.identifier,
        ["vr"] = CurrentBundle.version,
        ["pl"] = CurrentBundle.platform.ToString(),
        ["md"] = Device.Model,
        ["nm"] = Device.Name,
        ["tp"] = Device.Kind,
        ["pc"] = Environment.ProcessorCount.ToString(),
        ["pt"] = Device.Processor,
        ["pf"] = Device.ProcessorMhz.ToString(),
        ["mm"] = Device.MemoryMb.ToString(),
        ["vd"] = Device.GraphicsName,
        ["vm"] = Device.GraphicsMemoryMb.ToString(),
        ["os"] = Device.System,
    };
}
