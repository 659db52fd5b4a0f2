namespace Vantor.SDK;

static class WindowBackgroundMode
{
    /// <summary>Fades in the panel of the mode and fades out the others. Any of them may be null.</summary>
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
