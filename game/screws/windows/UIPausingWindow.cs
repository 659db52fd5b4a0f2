namespace Vantor.Game;

/// <summary>A window that pauses the screw puzzle while it is open.</summary>
public abstract class UIPausingWindow : WindowBase
{
    public override void OnOpen() => GamePlay.Pause = true;
    public override void OnClose() => GamePlay.Pause = false;

    protected override void WhenCreated() => GamePlay.OnNewGamePhase += OnNewGamePhase;

    protected override void WhenDestroyed()
    {
        GamePlay.OnNewGamePhase -= OnNewGamePhase;
        if (IsOpened && !App.IsQuitting)
            GamePlay.Pause = false;
        base.WhenDestroyed();
    }

    /// <summary>By default the window closes when the phase changes.</summary>
    protected virtual void OnNewGamePhase(GamePhase phase)
    {
        if (IsOpened)
            Close();
    }

    /// <summary>Shows a rewarded video, and runs the action if it was watched and the window is still open.</summary>
    protected void ShowVideo(string adTag, Action onWatched) => AdsVantor.ShowRewardVideo(isWatched =>
    {
        if (isWatched && this != null && IsOpened)
            onWatched();
    }, adTag);
}
