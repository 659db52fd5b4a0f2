/*
 * Runs a repeating cycle: a timer calls ShowIcon, which picks a game and queues WaitAndReset; that
 * waits for a free moment, loads the picture, pops the icon up, takes it away after rotationPeriod
 * and starts the timer again. The first timer starts in OnReady, once the router has something to
 * show. The base class does the loading and handles the taps.
 */
namespace Vantor.SDK;

/// <summary>An icon of a promoted game that pops up by itself from time to time, while the player is not busy.</summary>
public class BannerRouterButton : BannerButton
{
    const int LeastSecondsAfterFailure = 10;

    [Description("seconds that the icon stays")] public int rotationPeriod = 8;
    [Description("seconds before it comes for the first time")] public int firstShowDelay = 15;
    [Description("seconds between two showings")] public int delayPeriod = 30;
    [Stored, Description("pops the icon up; its object holds all that is seen")] ScaleTween scaler;

    public void StartTimer(int seconds) => Delay.CallInQueueLate(ShowIcon, this, seconds);

    public void ShowIcon()
    {
        BannerRouter.GetRandomIcon(out myGame, out myPromo);
        // With nothing to show it tries again later, after at least 10 seconds: a delayPeriod of 3
        // gives 10, one of 30 gives 30.
        if (myPromo == null)
            StartTimer(Math.Max(LeastSecondsAfterFailure, delayPeriod));
        else
            Delay.Queue.CallInQueue(WaitAndReset, Delay.Priority.Normal);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        scaler.SceneObject.SetActive(false);
        // The event is raised only when the router becomes initialized, so a button created after
        // that has to start by itself.
        if (BannerRouter.Initialized)
            OnReady();
        else
            BannerRouter.OnInitialized += OnReady;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // The event is static and would otherwise keep calling a destroyed button.
        BannerRouter.OnInitialized -= OnReady;
        Delay.RemoveQueue(this);
    }

    void OnReady()
    {
        BannerRouter.OnInitialized -= OnReady;
        StartTimer(firstShowDelay);
    }

    // The button may be destroyed during any of the waits.
    async void WaitAndReset()
    {
        while (this != null && GameCamera.GetRestrictions() != default)
            await ExTask.Wait(1000);
        if (this != null)
            await Init(myGame, myPromo);
        if (this == null)
            return;
        if (!HasTexture)
        {
            EngineLog.Error("BannerRouter empty texture");
            return;
        }
        scaler.SceneObject.SetActive(true);
        PressGuard.MarkChanged(SceneObject);
        scaler.ResetToBeginning();
        scaler.PlayForward();
        Statistics.SetEvent(StatEvent.ICON_SHOW, myPromo.Name);
        await ExTask.Wait(rotationPeriod * 1000);
        // The icon stays while the hand is reaching for it, so that it does not vanish under a
        // tap.
        while (this != null && PlayerHand.IsReachingFor(Transform))
            await ExTask.Wait(100);
        if (this == null)
            return;
        scaler.PlayReverse();
        // The tween is taken as finished once it is no longer enabled; hiding the object earlier
        // would cut the animation short.
        while (this != null && scaler.Enabled)
            await ExTask.Wait(100);
        await ExTask.Wait(100);
        if (this == null)
            return;
        StartTimer(delayPeriod);
        scaler.SceneObject.SetActive(false);
    }
}
