/*
 * Loads the picture of a promoted game into an image, shows what installing the game earns, and
 * passes taps on to the router. Init stores the game and the picture in fields, then calls
 * GetTexture up to five times until a texture is there; only then come ShowReward and the OnShow
 * event. Those fields are shared state: work that resumes after a wait compares the stored picture
 * with its own, and gives up when a later Init has replaced it. The component destroys the image's
 * texture when it is replaced and at its own end.
 */
namespace Vantor.SDK;

/// <summary>Shows a picture of a promoted game and its install reward. A tap opens the game's store page.</summary>
[Needs(typeof(Button))]
public class BannerButton : SceneComponent
{
    public enum RewardModes : byte { Reward = 0, NoReward = 1 }

    protected const int Tries = 5;

    protected GamePromo myGame;
    protected LoadedBase myPromo;

    [Stored, MayBeLeftOut, Description("shows the game's name")] Text text;
    [Stored] protected TextureImage img;
    [Stored, Description("shows the install reward; may be left out")] GUIList rewardsList;
    [Stored, Description("0 or less lists all")] int maxRewardsListed = -1;
    [Stored, MayBeLeftOut, Description("mode 0 while there is a reward to earn, else mode 1")] ModeSwitcher _modeSwitcher;
    [Stored, Description("shown while there is a reward to earn, if there is no list")] List<SceneObject> rewardIcons = [];

    /// <summary>Raised with the kind and the file code of each picture that is shown.</summary>
    public static event Action<PromoType, string> OnShow;

    public RewardModes Mode { get => (RewardModes)_modeSwitcher.Mode; set => _modeSwitcher.Mode = (int)value; }

    /// <summary>
    /// The pattern is also false for a null game. An empty reward list counts as nothing to earn,
    /// even if the game itself could still be rewarded.
    /// </summary>
    public bool canReward => myGame is { CanBeRewarded: true, Installed: false } && BannerRouter.Instance.InstallRewards.Count > 0;

    protected bool HasTexture => img != null && img.Texture != null;

    public async Task Init(GamePromo game, LoadedBase picture)
    {
        (myGame, myPromo) = (game, picture);
        (text.RichText, text.text) = (false, game?.Name ?? "");
        if (img == null)
            EngineLog.Error("Raw image is not assigned");
        for (var attempt = 0; attempt < Tries && img != null && game != null && picture != null; attempt++)
        {
            await GetTexture();
            // A later call has taken over.
            if (this == null || myPromo != picture)
                return;
            if (HasTexture)
            {
                ShowReward();
                OnShow.Execute(picture.PromoType, picture.Name);
                return;
            }
            EngineLog.Error("BannerRouter: image is null. retry.");
            await ExTask.Wait(100);
        }
    }

    public async Task GetTexture()
    {
        if (myPromo is not LoadedPromo picture)
            return;
        var texture = await picture.GetTextureAsync();
        // The wait may outlast the component or the choice of picture. The new texture then has no
        // image to hold it, so it is destroyed here rather than left in memory.
        if (this == null || img == null || myPromo != picture)
        {
            Destroy(texture);
            return;
        }
        Destroy(img.Texture);
        img.Texture = texture;
        // Without a texture the image would be a white rectangle.
        img.Enabled = texture != null;
        if (texture == null)
            EngineLog.Error("BannerRouter: image is null");
        else
            // The interface scales with the window, so the picture is seldom shown at its own size.
            texture.Filter = TextureFilter.Smooth;
    }

    protected override void WhenCreated()
    {
        // The lambda reads both fields at the time of the tap, so this one handler also serves
        // later Init calls.
        SceneObject.Get<Button>().Clicks.Add(() => BannerRouter.Click(myGame, myPromo));
        if (img != null)
            img.Enabled = HasTexture;
    }

    protected override void WhenDisabled()
    {
        if (rewardsList != null)
            rewardsList.Clear();
    }

    protected override void WhenDestroyed()
    {
        if (img is { } image)
            Destroy(image.Texture);
    }

    void ShowReward()
    {
        var hasReward = canReward;
        if (rewardsList != null)
        {
            rewardsList.Clear();
            rewardsList.SceneObject.SetActive(hasReward);
            var rewards = BannerRouter.Instance.InstallRewards;
            // With three rewards, a limit of 2 fills rows 0 and 1, while 0 or -1 fills all three.
            // Without a reward to earn, the list stays empty.
            for (var i = 0; hasReward && i < rewards.Count && (maxRewardsListed <= 0 || i < maxRewardsListed); i++)
                rewardsList.GetItem<IconPrefab>(i).Init(rewards[i]);
        }
        else
            rewardIcons.ForEach(icon => icon.SetActive(hasReward));
        Mode = hasReward ? RewardModes.Reward : RewardModes.NoReward;
    }
}
