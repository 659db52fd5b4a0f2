/*
 * Answers yes/no questions about `WindowSettings` flags by masking bits, and lets asynchronous
 * code wait until a window closes. `AwaitClose` keeps one pending task per window in a shared
 * static table and listens to that window's close event. When the event fires, the handler
 * detaches itself, clears the entry and completes the task.
 */
using System.Collections.Concurrent;

namespace Vantor.SDK;

public static class _WindowssHelper
{
    static readonly ConcurrentDictionary<WindowBase, TaskCompletionSource> closings = new();

    public static bool IsManualCloseOnly(this WindowSettings _settings) => (_settings & WindowSettings.ManualCloseOnly) != 0;
    public static bool IsNoCloseallOnOpen(this WindowSettings _settings) => (_settings & WindowSettings.NoCloseallOnOpen) != 0;
    public static bool IsHideDarkBack(this WindowSettings _settings) => (_settings & WindowSettings.HideDarkBack) != 0;
    public static bool IsTransparentBack(this WindowSettings _settings) => (_settings & WindowSettings.UseTransparentBack) != 0;
    public static bool IsVignetteBack(this WindowSettings _settings) => (_settings & WindowSettings.UseVignetteBack) != 0;
    public static bool IsHideMainUI(this WindowSettings _settings) => (_settings & WindowSettings.HideMainUI) != 0;
    public static bool IsSecondary(this WindowSettings _settings) => (_settings & WindowSettings.Secondary) != 0;
    /// <summary>
    /// One of the three background bits is enough. `Normal` (0) therefore gives false, while
    /// `Popup` gives true because it contains `HideDarkBack`.
    /// </summary>
    public static bool IsMapVisible(this WindowSettings _settings) =>
        (_settings & (WindowSettings.HideDarkBack | WindowSettings.UseTransparentBack | WindowSettings.UseVignetteBack)) != 0;
    public static bool IsCloseByAnyOpen(this WindowSettings _settings) => (_settings & WindowSettings.CloseByAnyOpen) != 0;
    public static bool IsStripesShadow(this WindowSettings _settings) => (_settings & WindowSettings.StripesShadow) != 0;

    /// <summary>Whether a tap beside the window closes it.</summary>
    public static bool IsBackgroundClickCloseable(this WindowSettings _settings) =>
        (_settings & (WindowSettings.ManualCloseOnly | WindowSettings.AllowBackgroundClose)) != WindowSettings.ManualCloseOnly;

    /// <summary>Completes when the window next closes, or at once if it is closed.</summary>
    public static Task AwaitClose(this WindowBase _window)
    {
        if (_window == null || !_window.IsOpened)
            return Task.CompletedTask;
        // Callers that wait for the same closing share one task, so `End` is not subscribed again
        // for each of them.
        if (closings.TryGetValue(_window, out var known))
            return known.Task;
        var closing = closings[_window] = new TaskCompletionSource();
        _window.OnThisClosed += End;
        return closing.Task;

        void End()
        {
            _window.OnThisClosed -= End;
            // The entry goes before the task completes, because a continuation can run inside
            // `TrySetResult`. If it reopens the window and waits again, it must get a new task and
            // not this finished one.
            closings.TryRemove(_window, out _);
            closing.TrySetResult();
        }
    }
}
