namespace Vantor.Game;

/// <summary>A button that opens the merge board. While it is shown, the back key opens the quit window.</summary>
public class PlayButton : SceneComponent
{
    public Button playBtn;

    public void Play() => UIMerge.Visit(MergeContext.Current);

    protected override void WhenEnabled() => playBtn.Clicks.Add(Play);

    protected override void WhenDisabled() => playBtn.Clicks.Remove(Play);

    protected override void EveryFrame()
    {
        if (Pointer.BackUp)
            WindowBase.Open<QuitWindow>();
    }
}
