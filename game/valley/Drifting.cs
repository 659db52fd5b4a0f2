using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// Copies of a template that the wind carries across the view: whatever leaves it at one side comes back at the other. They fade in while the
/// player zooms out.
/// </summary>
public sealed class Drifting : SceneComponent
{
    /// <summary>Cells across the screen and away from the player; more than can be seen at once.</summary>
    static readonly Vector2 room = new(64, 72);

    static readonly Vector3 right = Maths.Normalize(new Vector3(1, 0, -1)), away = Maths.Normalize(new Vector3(1, 0, 1));

    [Stored] SpritePainter template;
    [Stored] int count = 5;

    [Stored, Description("cells a second, across the screen and away. Each copy is up to a third slower")]
    Vector2 wind = new(0.5f, 0.1f);

    [Stored, Description("so much of the view, from its middle, stays free of them: 1 is all of it")]
    float clear;

    [Stored, Description("the zoom at which the first sign of them is seen, and that at which they are seen in full")]
    float fadesFrom = -1, fadesTo = -0.5f;

    readonly List<(SpritePainter Painter, Vector2 Start, float Speed)> copies = [];
    Color color;

    protected override void WhenCreated()
    {
        color = template.Color;
        for (var i = 0; i < count; i++)
        {
            var copy = template.SceneObject.Clone(Transform, active: false);
            copy.Transform.LocalScale *= 0.75f + 0.5f * Dice.Fraction;
            // Spread over the room, or all of them might come at once.
            copies.Add((copy.Get<SpritePainter>(), new((i + Dice.Fraction) / count * room.X, Dice.Fraction * room.Y), 0.67f + 0.33f * Dice.Fraction));
        }
    }

    protected override void AfterFrame()
    {
        if (GameCamera.Instance == null)
            return;
        var strength = Math.Clamp((GameCamera.Instance.zoom - fadesFrom) / (fadesTo - fadesFrom), 0, 1);
        var center = GameCamera.Instance.GetPosition();
        float centerRight = Vector3.Dot(center, right), centerAway = Vector3.Dot(center, away);
        foreach (var (painter, start, speed) in copies)
        {
            if (painter.SceneObject.ActiveSelf != strength > 0)
                painter.SceneObject.SetActive(strength > 0);
            if (strength <= 0)
                continue;
            var at = start + wind * (speed * FrameTime.Now);
            float toRight = Wrap(at.X, centerRight, room.X), toAway = Wrap(at.Y, centerAway, room.Y);
            painter.Transform.Position = right * toRight + away * toAway;
            painter.Color = color with { A = color.A * strength * Presence(toRight - centerRight, (toAway - centerAway) / 2) };
        }
    }

    float Presence(float toRight, float up)
    {
        if (clear <= 0)
            return 1;
        var view = GameCamera.Camera;
        var away = new Vector2(toRight / view.Aspect, up).Length() / view.Size;
        return Math.Clamp((away - clear) * 3, 0, 1);
    }

    /// <summary>The place nearest to the centre, of all that lie a whole number of rooms apart.</summary>
    static float Wrap(float at, float center, float room) => at - room * MathF.Round((at - center) / room);
}
