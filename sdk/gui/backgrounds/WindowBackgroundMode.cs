namespace Vantor.SDK;

static class WindowBackgroundMode
{
    /// <summary>Fades in what belongs to the mode and the rest out; each may be missing.</summary>
    public static void Show(this WindowBackgroundBase.Mode mode, ShowHidePanel solid, ShowHidePanel vignette, ShowHidePanel stripes, Image clickArea,
        float speed)
    {
        Set(solid, WindowBackgroundBase.Mode.Solid);
        Set(vignette, WindowBackgroundBase.Mode.Vignette);
        Set(stripes, WindowBackgroundBase.Mode.StripesShadow);
        if (clickArea != null)
            clickArea.Enabled = mode.HasFlag(WindowBackgroundBase.Mode.Clickable);

        void Set(ShowHidePanel panel, WindowBackgroundBase.Mode part)
        {
            if (panel != null)
                panel.SetVisible(mode.HasFlag(part), speed);
        }
    }
}
