/*
 * Keeps State in step with whether a video can be offered for the ad tag. The window's opened and
 * closed events drive it: opening refreshes State and subscribes to the ad events, closing
 * unsubscribes, so State is not updated while the window is closed.
 */
namespace Vantor.Game;

/// <summary>Tells the binders of an open window whether a video of an ad tag can be offered.</summary>
public class UIVideoElement : SceneComponent, IViewModel
{
    public enum ElementState { Default = 0, Hidden = 1 }

    [Stored, Description("the ad tag")] string actionID = "";
    [Stored] GUIElementBase window;

    public BDEnum<ElementState> State { get; } = new();

    public void Refresh()
    {
        // All three must hold: a tag is set, at least one view is left and a video is ready.
        var isOffered = !string.IsNullOrEmpty(actionID) && AdsVantor.GetLeftCount(actionID) >= 1 && AdsVantor.RewardVideoReady(actionID);
        State.Value = isOffered ? ElementState.Default : ElementState.Hidden;
    }

    protected override void WhenCreated()
    {
        window.OnThisOpened += OnOpened;
        window.OnThisClosed += OnClosed;
    }

    protected override void WhenDestroyed()
    {
        window.OnThisOpened -= OnOpened;
        window.OnThisClosed -= OnClosed;
        // Covers destruction while the window is open. Otherwise the ad events would go on calling
        // a destroyed element.
        OnClosed();
    }

    void OnOpened()
    {
        Refresh();
        AdsVantor.OnVideoShown += OnVideoShown;
        AdsVantor.OnVideoReady += Refresh;
    }

    void OnClosed()
    {
        AdsVantor.OnVideoShown -= OnVideoShown;
        AdsVantor.OnVideoReady -= Refresh;
    }

    void OnVideoShown(bool isWatched, string action, string network) => Refresh();
}
