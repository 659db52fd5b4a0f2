/*
 * Fetches the configuration and the missing pictures, and starts the check for install rewards.
 * LoadConfig applies the configuration and goes on to LoadBanners, which hands one picture at a
 * time to LoadPicture and ends with CheckAnyLoaded, where the router may become initialized. As
 * callers can't await these routines, loading errors are caught and logged here, and IsRunning is
 * asked again after waits because the router may be gone by then.
 */
namespace Vantor.SDK;

// The routines that run over several frames. Nobody waits for them.
public partial class BannerRouter
{
    /// <summary>
    /// A picture needs more than 20 pixels on both sides to be saved: 20x400 is refused, 21x21 is
    /// kept.
    /// </summary>
    const int MillisecondsBetweenPictures = 500, LongestUnusableSide = 20;

    bool IsRunning => this != null && !App.IsQuitting && _source is { IsAvailable: true };

    public async void LoadConfig()
    {
        try
        {
            // A null answer, or one without "data", leaves the known games untouched and starts no
            // downloads.
            if (!IsRunning || await _source.LoadConfig() is not { } config || !config.ContainsKey("data") || !IsRunning)
                return;
            Deserialize(config);
            await ExTask.Wait(100);
            LoadBanners();
        }
        catch (Exception e)
        {
            EngineLog.Error("Error loading BR config " + e.Message);
        }
    }

    /// <summary>Downloads the pictures that are not cached, one after the other.</summary>
    public async void LoadBanners()
    {
        if (!IsRunning)
            return;
        try
        {
            // A Dice.Value of 0.5 makes this a wait of 150 milliseconds.
            await ExTask.Wait((int)(100 + 100 * Dice.Value));
            // A configuration may change the list during the waits.
            var games = _games.ToArray();
            for (var i = games.Length - 1; i >= 0 && IsRunning && !Delay.isPaused; i--)
                foreach (var picture in games[i].NotLoadedPromos())
                {
                    if (string.IsNullOrWhiteSpace(picture.RealURL))
                        continue;
                    await LoadPicture(picture);
                    await ExTask.Wait(MillisecondsBetweenPictures);
                }
        }
        catch (Exception e)
        {
            EngineLog.Error("Error loading banner " + e.Message);
        }
        // This stands after the catch, so pictures cached before an error still count.
        if (IsRunning)
            CheckAnyLoaded();
    }

    public void CheckAnyLoaded()
    {
        // One game must have both an icon and a banner of either orientation; an icon of one game
        // and a banner of another are not enough.
        if (!Initialized && _games.Exists(static game =>
                game.PromoReady(PromoType.Icon) && (game.PromoReady(PromoType.Landscape) || game.PromoReady(PromoType.Portrait))))
            Initialized = true;
    }

    /// <summary>Pays for the games that the player has tapped and installed. It runs when the game comes back from a pause.</summary>
    public async void CheckRewards()
    {
        if (!IsRunning)
            return;
        await ExTask.Wait(1000);
        if (IsRunning && _games.Count > 0)
            await BannerReward.TryReward(_games, InstallRewards);
    }

    static async Task LoadPicture(LoadedBase picture)
    {
        Texture texture = null;
        try
        {
            texture = await _source.LoadTexture(picture);
            if (texture != null && string.IsNullOrEmpty(texture.ObjectName))
                texture.ObjectName = picture.Name;
            if (picture is not LoadedPromo promo)
                EngineLog.Error($"format {picture.RealURL} not supported");
            else if (texture == null)
                LogIt("Cant Save. Texture is null.");
            else if (texture.Width <= LongestUnusableSide || texture.Height <= LongestUnusableSide)
                LogIt($"Cant save {texture.ObjectName} [{texture.Width}x{texture.Height}]");
            else
            {
                await promo.Save(texture);
                OnFileLoaded.Execute(picture);
            }
        }
        catch (Exception e)
        {
            EngineLog.Error($"error loading texture {picture.RealURL} {e.Message}");
        }
        // The texture is only needed for saving. The catch above swallows errors, so this line is
        // reached after a failure too.
        Destroy(texture);
    }
}
