/*
 * Turns calls on a chest into parameters of its animator, which is where the chest's state is
 * kept. Set writes the bool that an operation stands for, and the queries read the same bools
 * back. A query therefore tells what was last asked for, not how far the animation has come:
 * IsVisible is true right after Show.
 */
namespace Vantor.Game;

/// <summary>Operations on a chest. Each sets a parameter of its animator; a forced one also sets the trigger that skips the transition.</summary>
public static class ChestController
{
    public static void Show(this ChestViewController chest, bool force = false) => Set(chest, chest.tagIsVisible, true, force, chest.tagMakeShow);
    public static void Hide(this ChestViewController chest, bool force = false) => Set(chest, chest.tagIsVisible, false, force, chest.tagMakeHide);
    public static void Open(this ChestViewController chest, bool force = false) => Set(chest, chest.tagIsOpen, true, force, chest.tagMakeOpen);
    public static void Close(this ChestViewController chest, bool force = false) => Set(chest, chest.tagIsOpen, false, force, chest.tagMakeClose);
    public static void Ready(this ChestViewController chest, bool force = false) => Set(chest, chest.tagIsReady, true, force, chest.tagMakeReady);
    public static void NonReady(this ChestViewController chest) => chest.animator.SetBool(chest.tagIsReady, false);

    public static bool IsVisible(this ChestViewController chest) => chest.animator.GetBool(chest.tagIsVisible);
    public static bool IsOpen(this ChestViewController chest) => chest.animator.GetBool(chest.tagIsOpen);
    public static bool IsReady(this ChestViewController chest) => chest.animator.GetBool(chest.tagIsReady);

    /// <summary>
    /// The bool is written in both cases, so that the animator stays in the new state after a
    /// trigger. With the default names, Hide(true) sets IsVisible to false and fires makeHide.
    /// </summary>
    static void Set(ChestViewController chest, string parameter, bool value, bool force, string trigger)
    {
        chest.animator.SetBool(parameter, value);
        if (force)
            chest.animator.SetTrigger(trigger);
    }
}
