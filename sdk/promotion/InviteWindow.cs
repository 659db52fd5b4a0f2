namespace Vantor.SDK;

/// <summary>Invites the player to one promoted game. Open it with the game's name.</summary>
public class InviteWindow : WindowBase
{
    [Stored] Button downloadButton;
    [Stored, Description("has a mode named after each game; the first mode is for all others")] ModeSwitcher inviteVisuals;
    [Stored] BannerButton bannerButton;

    string gameName;
    GamePromo CurrentGame;
    LoadedBase CurrentPromo;

    public override bool Open(object _data)
    {
        if (_data is not string name)
            return false;
        gameName = name;
        return base.Open(_data);
    }

    public void LoadBanner()
    {
        if (BannerRouter.Initialized)
            BannerRouter.GetBanner(gameName, out CurrentGame, out CurrentPromo);
        if (CurrentGame == null)
            EngineLog.Error("Game banner was not found, window closed.");
        else
            inviteVisuals.Mode = Math.Max(0, inviteVisuals.ModeIndex(CurrentGame.Name));
    }

    public void BannerClick() => BannerRouter.Click(CurrentGame, CurrentPromo);

    /// <summary>Brings the player back to this window, or from another player's game to their own.</summary>
    public void OnReturn(bool wasAnyWindowOpened)
    {
        if (wasAnyWindowOpened)
            return;
        if (Player.Active == Player.Current)
            Open();
        else
            Player.Current.Load();
    }

    protected override bool TryOpen()
    {
        LoadBanner();
        if (CurrentPromo == null)
        {
            Close();
            return false;
        }
        _ = bannerButton.Init(CurrentGame, CurrentPromo);
        return base.TryOpen();
    }

    protected override void WhenCreated()
    {
        downloadButton.Clicks.Add(BannerClick);
    }
}
