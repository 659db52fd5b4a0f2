/*
 * Completes a lesson step once the current player's level is at least Level. Begin subscribes to
 * level-ups and, with WaitForAnimation, to the end of the experience bar's animation and to
 * closing windows. All of these lead to Check, which alone decides, and End removes the handlers.
 */
namespace Vantor.Game;

/// <summary>Waits until the player has a level.</summary>
public class TutorialConditionOnLevel : TutorialCondition
{
    public static readonly Type LevelWindow = typeof(UILevelUpInterface);

    public int Level = 1;

    [Description("it also waits for the experience bar and the level-up window")]
    public bool WaitForAnimation = true;

    bool IsCelebrating => UIExpSlider.IsUpdating || GUIManager.IsWindowOpened(LevelWindow) || GUIManager.IsWindowQueued(LevelWindow);

    protected override void Begin()
    {
        Player.OnLevelUp += LevelChanged;
        if (WaitForAnimation)
        {
            UIExpSlider.OnAnimationEnd += CheckSoon;
            GUIManager.OnWindowClosed += WindowClosed;
            CheckSoon();
        }
        // Level-ups are only announced when they happen, so a level reached before this step began
        // has to be found here.
        Check();
    }

    protected override void End()
    {
        Player.OnLevelUp -= LevelChanged;
        // Removing a handler that was never added does nothing, so WaitForAnimation needs no test
        // here.
        UIExpSlider.OnAnimationEnd -= CheckSoon;
        GUIManager.OnWindowClosed -= WindowClosed;
    }

    void LevelChanged(Player player)
    {
        if (WaitForAnimation)
            CheckSoon();
        else
            Check();
    }

    void WindowClosed(WindowBase window) => CheckSoon();

    /// <summary>Another handler of the same event may still queue the level-up window.</summary>
    void CheckSoon() => Delay.Call(Check);

    void Check()
    {
        // A delayed call can arrive after the step has ended, hence IsPlaying in both conditions.
        if (IsPlaying && WaitForAnimation && WindowBase.GetElement<UILevelUpInterface>() is var window && window != null)
            window.AnnounceInLesson();
        if (IsPlaying && Player.Current.level >= Level && !(WaitForAnimation && IsCelebrating))
            Complete();
    }
}
