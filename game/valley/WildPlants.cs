using System.ComponentModel;

namespace Vantor.Game;

/// <summary>
/// Lets trees and flowers grow wherever the ground is wild, the same ones at every start: woods in some places, clearings in others, and
/// nothing high beside paths, water and meadows.
/// </summary>
public sealed class WildPlants : SceneComponent
{
    [Stored] Ground ground;
    [Stored] int seed = 1;

    [Stored, Description("templates: trees of two kinds of woods, and what grows at their edges")]
    SceneObject[] leafy = [], pines = [], low = [];

    [Stored, Description("the share of cells with a tree inside a wood, and with something low elsewhere")]
    float woods = 0.42f, clearings = 0.12f;

    protected override void WhenStarted()
    {
        var dice = new Random(seed);
        // What has its own place keeps the plants away.
        var taken = MapCollider.Existing.ConvertAll(static thing => new Rect(thing.Position.X - thing.Size.X / 2 - 1, thing.Position.Z - thing.Size.Z / 2 - 1,
            thing.Size.X + 1, thing.Size.Z + 1));
        foreach (var cell in ground.SeenCells())
        {
            var (x, z) = (cell.X, cell.Y);
            // Always as many throws, so that a change in one place leaves the others alone.
            float chance = dice.NextSingle(), choice = dice.NextSingle(), right = dice.NextSingle(), far = dice.NextSingle(), size = dice.NextSingle();
            if (ground[x, z] != GroundKind.Wild || taken.Exists(place => place.Contains(new(x, z))))
                continue;
            var wood = Maths.Noise(x * 0.16f + 11, z * 0.16f) + 0.25f * ground.Share(GroundKind.Wild, x, z, 5) - 0.2f;
            var isDeep = ground.Share(GroundKind.Wild, x, z, 2) == 1 && ground.Share(GroundKind.Wild, x + 1, z + 1, 2) == 1;
            var kinds = isDeep && wood > 0.45f && chance < woods * Math.Min(1, (wood - 0.4f) * 6)
                ? Maths.Noise(x * 0.07f, z * 0.07f + 50) > 0.5f ? pines : leafy
                : chance > 1 - clearings ? low : [];
            if (kinds.Length == 0)
                continue;
            var plant = kinds[(int)(choice * kinds.Length)].Clone(Transform, position: new(x + 0.2f + 0.6f * right, 0, z + 0.2f + 0.6f * far));
            plant.Transform.LocalScale = new(0.85f + 0.35f * size);
            plant.SetActive(true);
        }
    }
}
