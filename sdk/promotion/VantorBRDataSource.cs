namespace Vantor.SDK;

/// <summary>Reads the promotions from the content server.</summary>
public class VantorBRDataSource : IBRSource
{
    const int Attempts = 5, MillisecondsBetweenAttempts = 5000;

    public static string ServerURL => NetworkConfig.ContentServerUrl;

    public bool UseStatistics => true;
    public bool IsAvailable => !string.IsNullOrEmpty(ServerURL);

    public async Task<JsonObject> LoadConfig()
    {
        // The random number keeps caches from answering.
        var address = $"{ServerURL}{CurrentBundle.platform}/{CurrentBundle.identifier}/art3.json?r={Dice.Value.ToString(CultureInfo.InvariantCulture)}";
        BannerRouter.LogIt("Load config from " + address);
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            if (await NetworkManager.SimpleGetRequest(address) is { } config && config.ContainsKey("data"))
                return config;
            await ExTask.Wait(MillisecondsBetweenAttempts);
        }
        BannerRouter.LogIt("Error Loading config from " + address);
        return null;
    }

    public async Task<Texture> LoadTexture(LoadedBase picture)
    {
        await ExTask.Wait(100);
        return await NetworkManager.GetTextureFromUrl(picture.RealURL);
    }
}
