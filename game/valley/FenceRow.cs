using System.ComponentModel;

namespace Vantor.Game;

/// <summary>A fence from its own place along x or z, made of pieces one cell long, with a post at its end.</summary>
public sealed class FenceRow : SceneComponent
{
    [Stored, Description("in cells; one of both is 0")]
    Int2 length = new(3, 0);

    [Stored, Description("templates")]
    SceneObject alongX, alongZ, post;

    protected override void WhenCreated()
    {
        var step = new Vector3(Math.Sign(length.X), 0, Math.Sign(length.Y));
        var count = Math.Abs(length.X + length.Y);
        for (var i = 0; i < count; i++)
            Add(length.X != 0 ? alongX : alongZ, step * (i + 0.5f));
        // Pieces along x have their own post at the far end, those along z too.
        Add(post, step.X + step.Z > 0 ? Vector3.Zero : step * count);
    }

    void Add(SceneObject piece, Vector3 place)
    {
        var added = piece.Clone(Transform, active: true);
        added.Transform.LocalPosition = place;
    }
}
