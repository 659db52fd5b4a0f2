namespace Vantor.Game;

/// <summary>Copies of a template that the wind carries over a stretch of the world. What leaves it at one side comes back at the other.</summary>
public sealed class Drifting : SceneComponent
{
    static readonly Vector3 right = Maths.Normalize(new Vector3(1, 0, -1)), away = Maths.Normalize(new Vector3(1, 0, 1));

    [Stored] SpritePainter template;
    [Stored] int count = 5;

    [Stored, Description("the stretch around the object's place, in cells across the screen and away from the player; wider than the camera's border")]
    Vector2 room = new(104, 112);

    [Stored, Description("cells a second, across the screen and away; each copy is up to a third slower")]
    Vector2 wind = new(0.5f, 0.1f);

    readonly List<(Transform Transform, Vector2 Start, float Speed)> copies = [];

    protected override void WhenCreated()
    {
        for (var i = 0; i < count; i++)
        {
            var copy = template.SceneObject.Clone(Transform, active: true).Transform;
            copy.LocalScale *= 0.7f + 0.6f * Dice.Fraction;
            // They are spread over the room, or all of them might come at once.
            copies.Add((copy, new((i + Dice.Fraction) / count * room.X, Dice.Fraction * room.Y), 0.67f + 0.33f * Dice.Fraction));
        }
    }

    protected override void AfterFrame()
    {
        foreach (var (copy, start, speed) in copies)
        {
            var at = start + new Vector2(FrameTime.Cycle(wind.X * speed, room.X), FrameTime.Cycle(wind.Y * speed, room.Y));
            copy.LocalPosition = right * (at.X % room.X - room.X / 2) + away * (at.Y % room.Y - room.Y / 2);
        }
    }
}
