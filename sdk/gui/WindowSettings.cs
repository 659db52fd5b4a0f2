namespace Vantor.SDK;

/// <summary>How a window behaves towards others.</summary>
[Flags]
public enum WindowSettings
{
    Normal = 0,
    ManualCloseOnly = 1,
    NoCloseallOnOpen = 2,
    HideDarkBack = 4,
    Popup = ManualCloseOnly | NoCloseallOnOpen | HideDarkBack,
    UseTransparentBack = 8,
    AllowZoom = 16,
    UseVignetteBack = 32,
    HideMainUI = 64,
    AllowDrag = 128,
    Secondary = 256,
    CloseByAnyOpen = 512,
    StripesShadow = 1024,
    AllowBackgroundClose = 2048,
    AllowForceEnabling = 4096,
    AllowForceHiding = 8192,
}
