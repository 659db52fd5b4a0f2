namespace Vantor.SDK;

/// <summary>How a window behaves towards others.</summary>
[Flags]
public enum WindowSettings
{
    /// <summary>Closes the other windows, and darkens what lies behind it.</summary>
    Normal = 0,
    /// <summary>Neither other windows nor the back key close it.</summary>
    ManualCloseOnly = 1,
    /// <summary>Opens over the other windows.</summary>
    NoCloseallOnOpen = 2,
    HideDarkBack = 4,
    Popup = ManualCloseOnly | NoCloseallOnOpen | HideDarkBack,
    /// <summary>The background is not darkened, but a tap on it still closes the window.</summary>
    UseTransparentBack = 8,
    AllowZoom = 16,
    UseVignetteBack = 32,
    /// <summary>Hides the main interface except for the window's `remainingUIParts`.</summary>
    HideMainUI = 64,
    AllowDrag = 128,
    /// <summary>Does not count as an open window for other code.</summary>
    Secondary = 256,
    /// <summary>Closes when any other window opens.</summary>
    CloseByAnyOpen = 512,
    StripesShadow = 1024,
    /// <summary>A tap beside it closes it in spite of <see cref="ManualCloseOnly"/>.</summary>
    AllowBackgroundClose = 2048,
    /// <summary>Shows its `forceEnableParts` even when something else hides them.</summary>
    AllowForceEnabling = 4096,
    /// <summary>Hides its `forceHideParts`.</summary>
    AllowForceHiding = 8192,
}
