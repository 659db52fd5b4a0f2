using System.ComponentModel;

namespace Vantor.Game;

/// <summary>An animal that eats here and there, looks up, and walks some steps, never far from its place.</summary>
public sealed class Grazing : SceneComponent
{
    /// <summary>Frames of a walk for each cell.</summary>
    const int FramesACell = 16;

    // Front pictures look along -z, those from the back along +z; mirrored ones along -x and +x.
    static readonly Vector3[] ways = [new(0, 0, -1), new(-1, 0, 0), new(0, 0, 1), new(1, 0, 0)];

    [Stored] FramePlayer player;
    [Stored] SpritePainter shadow;
    [Stored] Sprite[] atRest = [];
    [Stored] Sprite walk, walkBack, shadowStraight, shadowTurned;

    [Stored, Description("cells that it goes away at most, and those that it walks in a second")]
    float reach = 1.2f, speed = 0.55f;

    SpritePainter painter;

    protected override void WhenCreated() => painter = player.SceneObject.Get<SpritePainter>();

    protected override void WhenEnabled() => StartCoroutine(Live());

    IEnumerator Live()
    {
        // A view is put in its place after it was switched on.
        yield return null;
        var home = Transform.LocalPosition;
        while (true)
        {
            (player.Movement, player.Speed) = (atRest[Dice.Range(0, atRest.Length)], 8);
            yield return Yield.Seconds(Dice.Range(1.5f, 5));
            var way = Dice.Range(0, ways.Length);
            var length = Dice.Range(0.3f, 1.2f);
            if (Vector3.Distance(Transform.LocalPosition + ways[way] * length, home) > reach)
                continue;
            Turn(way % 2 == 1);
            (player.Movement, player.Speed) = (way < 2 ? walk : walkBack, 0);
            for (float gone = 0; gone < length; gone += speed * FrameTime.Delta)
            {
                Transform.LocalPosition += ways[way] * (speed * FrameTime.Delta);
                player.Position = gone * FramesACell;
                yield return null;
            }
            // There are no pictures of eating from the back.
            Turn(way is 1 or 2);
        }
    }

    void Turn(bool isTurned)
    {
        painter.FlipX = isTurned;
        shadow.Sprite = isTurned ? shadowTurned : shadowStraight;
    }
}
