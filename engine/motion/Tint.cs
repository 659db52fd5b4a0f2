/*
 * Looks up the target's components on each call and keeps no state; a UiPainter is read before a
 * SpritePainter, and a CanvasFade takes over alpha from both.
 */
namespace Vantor.Engine;

/// <summary>Reads and writes the colour of whatever an object shows: an interface picture, a text or a sprite.</summary>
static class Tint
{
    public static Color Of(SceneObject target)
    {
        var painter = target.Get<UiPainter>();
        if (painter != null)
            return painter.Color;
        var sprite = target.Get<SpritePainter>();
        // An object with neither painter reads as white, so AlphaOf gives 1.
        return sprite != null ? sprite.Color : Color.White;
    }

    public static void Set(SceneObject target, Color color)
    {
        var painter = target.Get<UiPainter>();
        if (painter != null)
            painter.Color = color;
        // Unlike Of, this does not stop at the first painter found.
        var sprite = target.Get<SpritePainter>();
        if (sprite != null)
            sprite.Color = color;
    }

    public static float AlphaOf(SceneObject target)
    {
        var fade = target.Get<CanvasFade>();
        return fade != null ? fade.Alpha : Of(target).A;
    }

    public static void SetAlpha(SceneObject target, float alpha)
    {
        var fade = target.Get<CanvasFade>();
        // With a CanvasFade, the painters' colours stay untouched.
        if (fade != null)
            fade.Alpha = alpha;
        else
            Set(target, Of(target).WithAlpha(alpha));
    }
}
