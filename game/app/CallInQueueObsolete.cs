/*
 * Translates three switches into a list of conditions for the delay queue. Queued calls and the
 * immediate check AnyWindowsOpened build their lists in the same place, so both judge by the same
 * rules. The window overloads look up their window first, queue its opening and return it without
 * waiting.
 */
namespace Vantor.Game;

/// <summary>An older form of <see cref="ExQueueConditions"/>, with switches for what a call does not wait for. It can ignore popups.</summary>
public static class CallInQueueObsolete
{
    /// <summary>
    /// Each ExQueueConditions property creates a new object when read, so these are kept and shared
    /// by all lists made here.
    /// </summary>
    static readonly Delay.Condition windowsButPopups = new CheckWindowsIgnorePopups(), map = ExQueueConditions.NoDragging,
        restrictions = ExQueueConditions.UIClickable, windows = ExQueueConditions.Windows;

    /// <summary>
    /// The drag switch comes first here, but AnyWindowsOpened takes the popup switch first. All are
    /// bools, so the compiler does not notice a swap. A null action is queued too and then does
    /// nothing.
    /// </summary>
    public static void CallInQueue(this GUIManager gui, Action action, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions,
        Delay.Priority priority = Delay.Priority.Normal) =>
        Delay.Queue.CallInQueue(() => action?.Invoke(), Conditions(ignoreDrag, ignorePopup, ignoreRestrictions), priority);

    /// <summary>Whether anything keeps the player busy now.</summary>
    public static bool AnyWindowsOpened(this GUIManager gui, bool ignorePopups, bool ignoreDrag, bool ignoreRestrictions) =>
        Conditions(ignoreDrag, ignorePopups, ignoreRestrictions).Exists(static condition => !condition.IsValid);

    public static T OpenWindowQueued<T>(this GUIManager gui, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions,
        Delay.Priority priority = Delay.Priority.Normal) where T : WindowBase =>
        QueueOpening<T>(gui, static window => window.Open(), ignoreDrag, ignorePopup, ignoreRestrictions, priority);

    public static T OpenWindowQueued<T>(this GUIManager gui, EntityBase entity, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions,
        Delay.Priority priority = Delay.Priority.Normal) where T : EntityWindowBase =>
        QueueOpening<T>(gui, window => window.Open(entity), ignoreDrag, ignorePopup, ignoreRestrictions, priority);

    /// <summary>
    /// The caller gets the window while it may still be closed, or null if there is none.
    /// </summary>
    static T QueueOpening<T>(GUIManager gui, Action<T> open, bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions, Delay.Priority priority)
        where T : WindowBase
    {
        var window = gui.GetWindow<T>();
        CallInQueue(gui, Open, ignoreDrag, ignorePopup, ignoreRestrictions, priority);
        return window;

        void Open()
        {
            // The window may have been destroyed while the call was waiting.
            if (window != null)
                open(window);
        }
    }

    static List<Delay.Condition> Conditions(bool ignoreDrag, bool ignorePopup, bool ignoreRestrictions)
    {
        var conditions = new List<Delay.Condition>(3);
        if (!ignoreDrag)
            conditions.Add(map);
        if (!ignoreRestrictions)
            conditions.Add(restrictions);
        // No switch drops the window condition. With all three set, the list still holds
        // windowsButPopups, so a window that is neither secondary nor a popup holds the call back.
        conditions.Add(ignorePopup ? windowsButPopups : windows);
        return conditions;
    }

    public class CheckWindowsIgnorePopups : QueueConditionWindows
    {
        public override bool IsValid =>
            WindowBase.Opened.TrueForAll(static window => window.Settings.IsSecondary() || window.Settings.HasFlag(WindowSettings.Popup));
    }
}
